// Loads every module that binds implementations or registers messages.
//
// The order matters, because a class is constructed as soon as it is bound. Its constructor can only use
// contracts from modules that are imported earlier, and none from its own module.
import './framework';
import './toolkit';
import './connection';
import './host';
import './account';
import './table';
import './hall';
import './guide';
import './spare';
