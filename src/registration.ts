// Loaded before all else: every room that binds or registers something, in the order in which it must happen.
// A binding constructs its implementation at once, so what a constructor asks for stands above it.
import './framework';
import './toolkit';
import './connection';
import './host';
import './account';
import './table';
import './hall';
import './guide';
