// Every module that binds or registers something, in the order in which it must happen.
// A binding constructs its implementation at once, so what a constructor asks for stands above it.

// framework
import './framework';

// rules
import './table/plays/types';
import './table/plays/toBeat';
import './table/plays/hints';
import './table/plays/lastPlay';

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
import './table/plays/played';
import './table/plays/effects';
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
import './table/round/config';
import './table/round/start';
import './table/round/matching';
import './table/round/home';
import './table/round/reset';
import './table/round/quit';
import './table/round/settlement';
import './table/round/settlementWindow';
import './table/round/redPackets';

// table: seats
import './table/seats/userViews';
import './table/seats/ownUser';
import './table/seats/players';
import './table/seats/moneyTips';
import './table/seats/bombTips';
import './table/seats/scores';
import './table/seats/music';
import './table/seats/voices';
import './table/seats/spare/chat';
import './table/seats/smallTalk';
import './table/seats/spare/diamonds';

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
import './hall/lobby/header';
import './hall/lobby/level';
import './hall/lobby/variants';
import './hall/marquees/marquees';
import './hall/reports/errorReport';
import './hall/reports/deadlines';
import './hall/reports/analytics';
import './hall/rewards/gold';
import './hall/rewards/videoTips';
import './hall/rewards/closeButton';
import './hall/rewards/popUp';
import './hall/rewards/coins';
import './hall/rewards/pieces';
import './hall/rewards/spare/waitingTimes';
import './hall/rewards/items';
import './hall/rewards/spare/autoStart';
import './hall/settlement/messages';
import './hall/rewards/messages';
import './hall/settlement/offers';
import './hall/wheel/entryButton';
import './hall/wheel/window';
import './hall/wheel/paidOut';
import './hall/winStreak/window';
import './hall/tasks/claims';
import './hall/tasks/window';
import './hall/tasks/spare/progressToast';
import './hall/wheel/messages';
import './hall/winStreak/messages';
import './hall/tasks/messages';
import './hall/withdrawal/tiers';
import './hall/withdrawal/page';
import './hall/withdrawal/buttons';
import './hall/withdrawal/log';
import './hall/withdrawal/redPacket';
import './hall/withdrawal/banners';
import './hall/withdrawal/progress';
import './hall/withdrawal/seatTips';
import './hall/withdrawal/messages';
import './hall/withdrawal/newsMessages';
import './hall/gifts/cardCounters';
import './hall/gifts/spare/daily';
import './hall/gifts/spare/afterRound';
import './hall/gifts/spare/freeEnvelope';
import './hall/gifts/spare/level';
import './hall/gifts/spare/levelWindow';
import './hall/gifts/messages';
import './hall/marquees/messages';

// guide
import './guide/models';
import './guide/controller';
