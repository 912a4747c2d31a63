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
import './realNameForm';
import './realNameGate';
import './sceneChanges';

// messages
import './messages/connected';
import './messages/userConfig';
import './messages/wechatLogin';
import './messages/autoLogin';
import './messages/realName';
import './messages/userInfo';
import './messages/account';

// spare
import './spare/plainLogin';
