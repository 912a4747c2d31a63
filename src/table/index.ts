// The table as the player sees it. The server decides who gets which cards, who bids or plays next and for how
// long, whether a play is good, and who has won what; that is the folder `server` here. These files show it,
// and send what the player wants.
//
// A binding constructs its implementation at once, so what a constructor asks for stands above it.

// the server's table
import './round/currentTable';

// seats
import './seats/places';
import './seats/neighbours';
import './seats/nameAndHead';
import './seats/ownUser';
import './seats/players';
import './seats/cardsLeft';
import './seats/moneyFormat';
import './seats/moneyTips';
import './seats/moneyThreshold';
import './seats/bombTips';

// cards
import './cards/cardFace';
import './cards/cardLists';
import './cards/selectableCard';
import './cards/selection';
import './cards/touchHand';
import './cards/deal';
import './cards/ownHand';
import './cards/bottomCards';
import './cards/bottomCardsTurn';
import './cards/cardCounter';
import './cards/cardLooker';

// plays
import './plays/playCodes';
import './plays/askRules';
import './plays/playToBeat';
import './plays/hints';
import './plays/sendPlay';
import './plays/playedCards';
import './plays/playCounts';
import './plays/playEffects';
import './plays/autoPlay';

// bidding
import './bidding/calls';
import './bidding/callButtons';
import './bidding/landlord';

// turns
import './turns/turnButtons';
import './turns/trust';
import './turns/seatTips';
import './turns/countdown';

// round
import './round/start';
import './round/matching';
import './round/home';
import './round/running';
import './round/roundId';
import './round/clearTable';
import './round/quitWindow';
import './round/spring';
import './round/winners';
import './round/openHands';
import './round/endOfRound';
import './round/settlementWindow';
import './round/redPackets';
import './round/backToTable';

// sounds and talk
import './sounds/music';
import './sounds/voices';
import './chat/smallTalk';

// messages
import './messages/serverSeats';
import './messages/cardBytes';
import './messages/enterRoom';
import './messages/snapshot';
import './messages/deal';
import './messages/bidding';
import './messages/landlord';
import './messages/plays';
import './messages/trust';
import './messages/openHands';
import './messages/settlement';
import './messages/money';

// spare
import './chat/spare/chat';
import './seats/spare/diamonds';
import './seats/spare/bombFinish';
import './messages/spare/lobbyRooms';
