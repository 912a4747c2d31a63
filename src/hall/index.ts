// Binds what the hall is made of, and the messages that it deals with.

import './lobby/nameAndMoney';
import './lobby/level';
import './lobby/oldAndNewLook';

import './marquees/allMarquees';
import './marquees/messages';

import './reports/errorReport';
import './reports/lateReplies';
import './reports/analytics';

import './rewards/goldView';
import './rewards/videoTips';
import './rewards/closeByVideo';
import './rewards/window';
import './rewards/flyingCoins';
import './rewards/flyingRewards';
import './rewards/seenAd';
import './rewards/afterClaim';
import './rewards/messages';

import './settlement/offers';
import './settlement/messages';

import './wheel/roundsToDraw';
import './wheel/entryButton';
import './wheel/window';
import './wheel/paidOut';
import './wheel/messages';

import './winStreak/offer';
import './winStreak/window';
import './winStreak/messages';

import './tasks/taskList';
import './tasks/window';
import './tasks/claim';
import './tasks/messages';

import './withdrawal/tiers';
import './withdrawal/withdraw';
import './withdrawal/page';
import './withdrawal/log';
import './withdrawal/payoutNews';
import './withdrawal/progress';
import './withdrawal/seatTotals';
import './withdrawal/messages';

import './gifts/cardCounters';
import './gifts/waitingTimes';

// spare
import './gifts/spare/afterRound';
import './gifts/spare/cardCounters';
import './gifts/spare/daily';
import './gifts/spare/freeEnvelope';
import './gifts/spare/level';
import './gifts/spare/levelWindow';
import './gifts/spare/messages';
import './marquees/spare/model';
import './rewards/spare/autoStart';
import './rewards/spare/items';
import './rewards/spare/newPlayerPacket';
import './tasks/spare/progressToast';
import './withdrawal/spare/newsFromMarquee';
