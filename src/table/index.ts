// Binds what the table is made of. A binding constructs its implementation at once, so what a constructor
// asks for stands above it.

// the server's table
import './messages/stamps';

// plays
import './plays/types';
import './plays/toBeat';
import './plays/hints';
import './plays/lastPlay';

// cards
import './cards/cardFace';
import './cards/boundary';
import './cards/cardLists';
import './plays/played';
import './plays/effects';
import './cards/bottomCards';
import './cards/cardCounter';
import './cards/cardLooker';
import './cards/selection';
import './cards/drag';
import './cards/deal';
import './cards/ownHand';

// turns
import './turns/tokens';
import './turns/panels';
import './turns/playButtons';
import './turns/callButtons';
import './turns/landlord';
import './turns/seatTips';
import './turns/countdown';
import './turns/cardsLeft';
import './turns/moneyThreshold';

// round
import './round/config';
import './round/start';
import './round/matching';
import './round/home';
import './round/reset';
import './round/quit';
import './round/settlement';
import './round/settlementWindow';
import './round/redPackets';
import './round/wayBack';

// seats
import './seats/userViews';
import './seats/ownUser';
import './seats/players';
import './seats/moneyTips';
import './seats/bombTips';
import './seats/scores';
import './seats/music';
import './seats/voices';
import './seats/smallTalk';

// messages
import './messages/seatOrder';
import './messages/cardBytes';
import './messages/bills';
import './messages/round';
import './messages/enterRoom';
import './messages/snapshot';
import './messages/deal';
import './messages/bidding';
import './messages/landlord';
import './messages/plays';
import './messages/trust';
import './messages/settlement';
import './messages/moneyNotices';
import './messages/lobbyRooms';

// not in any scene
import './seats/spare/chat';
import './seats/spare/diamonds';
import './seats/spare/bombFinish';
