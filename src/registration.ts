// Every module that binds or registers something, in the order in which it must happen.
// A binding constructs its implementation at once, so what a constructor asks for stands above it.

// framework
import './framework';

// rules
import './rules/ruleService';
import './rules/target';
import './rules/hintService';
import './rules/lastHand';

// toolkit
import './toolkit';

// connection
import './connection';

// host
import './host';

// account
import './account';

// table: cards
import './table/cards/cardFace';
import './table/cards/boundary';
import './table/cards/cardLists';
import './table/cards/plays';
import './table/cards/effects';
import './table/cards/bottomCards';
import './table/cards/cardCounter';
import './table/cards/cardLooker';
import './table/cards/selection';
import './table/cards/drag';
import './table/cards/deal';
import './table/cards/ownHand';

// table: turns
import './table/turns/tokens';
import './table/turns/panels';
import './table/turns/playButtons';
import './table/turns/callButtons';
import './table/turns/landlord';
import './table/turns/seatTips';
import './table/turns/countdown';
import './table/turns/cardsLeft';
import './table/turns/moneyThreshold';

// table: hand
import './table/hand/config';
import './table/hand/start';
import './table/hand/matching';
import './table/hand/home';
import './table/hand/reset';
import './table/hand/quit';
import './table/hand/settlement';
import './table/hand/settlementWindow';
import './table/hand/redPackets';

// table: seats
import './table/seats/userViews';
import './table/seats/ownUser';
import './table/seats/players';
import './table/seats/moneyTips';
import './table/seats/bombTips';
import './table/seats/scores';
import './table/seats/music';
import './table/seats/voices';
import './table/seats/chat';
import './table/seats/smallTalk';
import './table/seats/diamonds';

// table: messages
import './table/messages/seatOrder';
import './table/messages/cardBytes';
import './table/messages/bills';
import './table/messages/round';
import './table/messages/enterRoom';
import './table/messages/snapshot';
import './table/messages/deal';
import './table/messages/bidding';
import './table/messages/landlord';
import './table/messages/plays';
import './table/messages/trust';
import './table/messages/settlement';
import './table/messages/moneyNotices';
import './table/messages/lobbyRooms';

// hall
import './hall/services/lobby';
import './hall/services/level';
import './hall/services/variants';
import './hall/services/marquees';
import './hall/services/errorReport';
import './hall/services/deadlines';
import './hall/services/analytics';
import './hall/rewards/gold';
import './hall/rewards/videoTips';
import './hall/rewards/closeButton';
import './hall/rewards/popUp';
import './hall/rewards/coins';
import './hall/rewards/pieces';
import './hall/rewards/waitingTimes';
import './hall/rewards/items';
import './hall/rewards/autoStart';
import './hall/messages/adReward';
import './hall/messages/auxiliaryReward';
import './hall/messages/settlementOffers';
import './hall/offers/turntable';
import './hall/offers/wheel';
import './hall/offers/paidOut';
import './hall/offers/winStreak';
import './hall/offers/tasks';
import './hall/offers/taskList';
import './hall/offers/progressToast';
import './hall/messages/turntable';
import './hall/messages/matchReward';
import './hall/messages/tasks';
import './hall/withdrawal/tiers';
import './hall/withdrawal/page';
import './hall/withdrawal/buttons';
import './hall/withdrawal/log';
import './hall/withdrawal/redPacket';
import './hall/withdrawal/banners';
import './hall/withdrawal/progress';
import './hall/withdrawal/seatTips';
import './hall/messages/withdrawal';
import './hall/messages/withdrawalNews';
import './hall/gifts/cardCounters';
import './hall/gifts/daily';
import './hall/gifts/afterHand';
import './hall/gifts/freeEnvelope';
import './hall/gifts/level';
import './hall/gifts/levelWindow';
import './hall/messages/gifts';
import './hall/messages/marquees';

// guide
import './guide/models';
import './guide/controller';
