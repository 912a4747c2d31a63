// Loads every module that binds implementations or registers messages.
//
// The order matters, because a class is constructed as soon as it is bound. Its constructor may only ask the
// container for contracts from modules that are imported earlier. Contracts from the same module may not be
// bound yet, because `account`, `table`, `hall` and `guide` load their files in alphabetical order.
import './framework';
import './toolkit';
import './connection';
import './host';
import './account';
import './table';
import './hall';
import './guide';
