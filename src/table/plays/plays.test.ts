/*
 * Tests the player's side of a round: the play to beat, the play button, hints and automatic play.
 * The registered classes do the work, while the network, the play button and the operation panel
 * are replaced by simple objects that record what happens to them. Most tests deal a hand to seat
 * 0, simulate plays by the seats in turn, and then read the selection, the button or the sent
 * messages.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { cards, faces } from '../../../tests/cards';
import { Action, NetMgr, objectMgr } from '../../framework';
import { ICardSelectTri, type ICards, ICardsBus, ICardsSelectModel } from '../cards/interfaces';
import { IDiscardReq, IReqFirstDisCardTip } from '../messages/interfaces';
import { resetRoundState } from '../round/roundState';
import { IOutCardOpView, ISystemOperationView, ISystemOpState, WhoPlays } from '../turns/interfaces';
import { FirstDisCardTipDealer } from './hints';
import {
  IAutoCardTipModel,
  IAutoOutCard,
  ICardTipBus,
  IOutCardBus,
  ITargetCardsModel,
  RuleType,
} from './interfaces';
import '../../registration';

const playButton = { clickable: false, onClick: new Action() };
// Registers the object like a real view, so the code under test sets its `clickable`.
objectMgr.AddToNewed(IOutCardOpView, playButton);
const panel = { state: WhoPlays.Nobody };
objectMgr.AddToNewed(ISystemOperationView, panel);

/** The messages to the server. A play is stored as its cards and type, and a request for a hint as "?". */
const sent: string[] = [];
/**
 * Replaces the `Send` of the network. Other kinds of messages are ignored.
 */
function Send(kind: unknown, play?: IDiscardReq) {
  if (kind === IReqFirstDisCardTip) sent.push('?');
  else if (kind === IDiscardReq && play) sent.push(`${faces(play.cards)} ${RuleType[play.cardType]}`);
}

const hints = objectMgr.Single(ICardTipBus);
const selection = objectMgr.Single(ICardsSelectModel);

const deal = (hand: string) => objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards(hand) });

/** Simulates the server's notice that a seat has played or passed. */
function play(id: number, text = '') {
  const own = objectMgr.Single(ICardsSelectModel).ownCards;
  // Own plays must use the card objects of the hand. `find` returns the first card of a rank, so a
  // text for seat 0 can name each rank only once.
  const played = cards(text).map(card => (id === 0 ? own.find(({ num }) => num === card.num)! : card));
  const seat: ICards = { id, cards: played };
  // The play has to be on the table before automatic play looks at it, as in the handler of the
  // real notice.
  objectMgr.Single(IOutCardBus).MuteProcess(seat);
  objectMgr.Single(IAutoOutCard).TryRun(seat);
}

/**
 * The ids are positions in the sorted hand, with the highest card at 0. Returns whether the play
 * button accepts the selection.
 */
function select(...ids: number[]) {
  selection.selectedCardIds = ids;
  objectMgr.Single(ICardSelectTri).Apply();
  return playButton.clickable;
}
const selected = () => faces(selection.selectedCardIds.map(id => selection.ownCards[id]!));

// The singletons live as long as the test file, so everything that a test may change is reset
// here.
beforeEach(() => {
  vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send } as never);
  resetRoundState();
  objectMgr.Single(IAutoCardTipModel).isAuto = false;
  sent.length = 0;
  panel.state = WhoPlays.Nobody;
});

test("the play to beat is the latest play since the player's last turn", () => {
  const target = () => faces(objectMgr.Single(ITargetCardsModel).cards);
  deal('2AKQJT9876');
  play(1, '5');
  play(2);
  expect(target()).toBe('5');
  // Position 9 is the 6, which beats the 5. The 7 and 6 together are no valid play, and an empty
  // selection cannot be played either.
  expect([select(9), select(8, 9), select()]).toEqual([true, false, false]);
  play(0, '6');
  expect(target()).toBe('');
  play(1, '7');
  play(2, '8');
  expect(target()).toBe('8');
  // The 7 at position 8 is too low for the 8, the 2 beats it, and 2 with A is no valid play.
  expect([select(8), select(0), select(0, 1)]).toEqual([false, true, false]);
  play(0);
  play(1);
  expect(target()).toBe('');
  // The player leads now, so any valid play will do: the single 7 or the straight from J down to
  // 7, but not 2 with A.
  expect([select(8), select(0, 1), select(4, 5, 6, 7, 8)]).toEqual([true, false, true]);
});

test('the hint button cycles through all plays that beat the play on the table', () => {
  deal('A99887s');
  play(2, '7');
  const press = () => {
    hints.Run();
    return selected();
  };
  expect(hints.tipable).toBe(true);
  // Four single cards beat the 7, so the fifth press returns to the first hint.
  expect([press(), press(), press(), press(), press()]).toEqual(['A', 's', '8', '9', 'A']);
  play(2, '8');
  expect(press()).toBe('A'); // the hints for a new play start from the beginning
  play(0);
  play(1);
  play(2, '88');
  // Only one pair beats 88, so each press selects it again.
  expect([press(), press()]).toEqual(['99', '99']);
  play(2, 'TT');
  // Nothing in the hand beats TT. The button then leaves the earlier selection as it is.
  expect([hints.tipable, press()]).toEqual([false, '99']);

  // After the player's own pass there is no play to beat. The hint for a lead is requested from
  // the server instead of being worked out here.
  play(0);
  expect(hints.tipable).toBe(true);
  hints.Run();
  expect(sent).toEqual(['?']);
});

test('a hint from the server is ignored if the player has selected other cards since the request', () => {
  deal('A98');
  // The server's answer is the last card of the hand, the 8.
  const reply = () => new FirstDisCardTipDealer().Deal({} as never, { cards: selection.ownCards.slice(2) });
  select(1);
  hints.Run();
  reply();
  expect(selected()).toBe('8');
  hints.Run();
  // Changes the selection between request and answer, so the answer must not replace the A.
  select(0);
  reply();
  expect(selected()).toBe('A');
});

test('automatic hints are off while the server plays for the player', () => {
  const auto = objectMgr.Single(IAutoCardTipModel);
  const state = objectMgr.Single(ISystemOpState);
  deal('A9');
  play(2, '7');
  const run = () => {
    // Empties the selection first, so an empty result means that no hint was given.
    select();
    hints.AutoRun();
    return selected();
  };
  expect(run()).toBe('');
  auto.isAuto = true;
  expect(run()).toBe('9');
  state.isTrust = true;
  // Server control also leaves the setting for automatic hints switched off.
  expect([run(), auto.isAuto]).toEqual(['', false]);
});

// Columns: title, the player's hand, the player's first play, the plays of the other two seats, the message
// that the client then sends, and the resulting `WhoPlays` state.
test.each([
  [
    'remaining cards are played automatically if they form one valid play',
    '2AAKKK',
    '2',
    ['', ''],
    'AAKKK ThreeTwo',
    'Client',
  ],
  [
    'remaining cards are not played automatically if they need several plays',
    '265433',
    '2',
    ['', ''],
    undefined,
    'Nobody',
  ],
  ['more than five cards are not played automatically', 'A987654', 'A', ['', ''], undefined, 'Nobody'],
  ['a play by another seat gives control back to the player', '266', '2', ['3', ''], undefined, 'Player'],
  ['the client passes if the only remaining card is too weak', '63', '6', ['', '5'], ' None', 'Client'],
  ['the only remaining card is played if it is strong enough', '62', '6', ['7', '8'], '2 One', 'Client'],
  ['a remaining bomb is played automatically', '25555', '2', ['', '44'], '5555 Bomb', 'Client'],
  ['the client passes if the remaining bomb is too weak', '25555', '2', ['', '6666'], ' None', 'Client'],
])('%s', (_, hand, first, others, reply, plays) => {
  deal(hand);
  play(0, first);
  // Nothing may be sent right after the player's own play, even if the rest forms one play. The
  // client waits until the other two seats have had their turns.
  expect(sent).toEqual([]);
  play(1, others[0]);
  play(2, others[1]);
  // A pass is recorded as " None", because it has no cards before the space.
  expect([sent, WhoPlays[panel.state]]).toEqual([reply === undefined ? [] : [reply], plays]);
});

test.each([false, true])(
  'automatic play stops if the remaining cards no longer form one play (server in control: %s)',
  isTrust => {
    const state = objectMgr.Single(ISystemOpState);
    deal('266654');
    Object.assign(state, { isTrust, isAutoOut: true });
    // Leaves 6654, which is not one valid play, although `isAutoOut` was set beforehand.
    play(0, '26');
    play(1);
    play(2);
    // Control goes back to the player only if the server does not hold it.
    const expected = isTrust ? WhoPlays.Nobody : WhoPlays.Player;
    expect([state.isAutoOut, sent, panel.state]).toEqual([false, [], expected]);
  },
);

test('`isAutoOut` does not change while the server plays for the player', () => {
  const state = objectMgr.Single(ISystemOpState);
  state.isTrust = true;
  deal('266');
  play(0, '2');
  // The remaining 66 is a valid play, but this does not set `isAutoOut` under server control.
  expect(state.isAutoOut).toBe(false);
  state.isAutoOut = true;
  // Without server control, a play by another seat would give control back to the player, as the
  // table of cases above shows for the same hand.
  play(1, '3');
  play(2);
  expect([state.isAutoOut, sent]).toEqual([true, ['66 Two']]);
});
