// Loads every module that binds implementations or registers messages.
//
// The order matters, because a class is constructed as soon as it is bound. Its constructor can only use
// contracts from modules that are imported earlier. It cannot rely on contracts from its own module, because
// `account`, `table`, `hall` and `guide` load their files in alphabetical order.
import './framework';
import './toolkit';
import './connection';
import './host';
import './account';
import './table';
import './hall';
import './guide';
