// Binds what the hall is made of.

// lobby
import './lobby/header';
import './lobby/level';
import './lobby/variants';

// marquees
import './marquees/marquees';
import './marquees/messages';

// reports
import './reports/errorReport';
import './reports/deadlines';
import './reports/analytics';

// rewards
import './rewards/gold';
import './rewards/videoTips';
import './rewards/closeButton';
import './rewards/popUp';
import './rewards/flyingCoins';
import './rewards/flyingRewards';
import './rewards/items';
import './rewards/messages';
import './rewards/adStamp';

// settlement
import './settlement/messages';
import './settlement/offers';

// wheel
import './wheel/entryButton';
import './wheel/window';
import './wheel/paidOut';
import './wheel/messages';

// winStreak
import './winStreak/window';
import './winStreak/messages';

// tasks
import './tasks/taskStates';
import './tasks/window';
import './tasks/messages';

// withdrawal
import './withdrawal/tiers';
import './withdrawal/page';
import './withdrawal/buttons';
import './withdrawal/log';
import './rewards/newPlayerPacket';
import './withdrawal/banners';
import './withdrawal/progress';
import './withdrawal/seatTotals';
import './withdrawal/messages';
import './withdrawal/newsMessages';

// gifts
import './gifts/cardCounters';
import './gifts/messages';

// not in any scene
import './rewards/waitingTimes';
import './rewards/spare/autoStart';
import './tasks/spare/progressToast';
import './gifts/spare/cardCounters';
import './gifts/spare/daily';
import './gifts/spare/afterRound';
import './gifts/spare/freeEnvelope';
import './gifts/spare/level';
import './gifts/spare/levelWindow';
import './rewards/spare/newPlayerPacket';
import './withdrawal/spare/newsFromMarquee';
