// Binds what leads from the start to the hall, and the messages on that way.

// what the browser keeps, and the settings
import './localData';
import './applySettings';
import './settingsWindow';

// updates
import './updates/version';
import './loadingProgress';

// consent, and the pages of the terms
import './consent';
import './termsPage';

// login
import './hostStart';
import './loginPanel';
import './wechatLogin';
import './autoLogin';
import './realNameForm';
import './realNameGate';
import './sceneChanges';

// the player
import './userInfo';
import './accountDeletion';

import './messages';

// spare
import './spare/plainLogin';
