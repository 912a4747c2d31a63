// Loads every module that binds implementations or registers messages.
//
// The order matters, because binding a class constructs it immediately. Its constructor may only ask the
// container for contracts of modules that are imported above its own. Those of its own module may not be
// bound yet: the index.ts of `account`, `table`, `hall` and `guide` loads all files of the module with
// `import.meta.glob`, in alphabetical order.
import './framework';
import './toolkit';
import './connection';
import './host';
import './account';
import './table';
import './hall';
import './guide';
