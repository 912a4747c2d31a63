/*
 * Runs the whole game server in memory and checks it through a simulated client that speaks its
 * protocol. Fake timers replace the clock, so deadlines pass only when a test advances time, and
 * fixed hands and seeds make rounds repeatable. Helpers seat a player at a chosen stage; the tests
 * then act and compare the received messages, the table snapshot and the account. Tests of
 * reconnecting open a second client on the same core, because accounts and tables outlive a
 * connection there.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { namesOf, ProtocolPlayer, utf8 } from '../tests/protocolPlayer';
import { deal } from '../tests/serverCards';
import { strength } from './cards';
import { createCore } from './core';
import { frame, type MessageType, text } from './frames';
import { recordRound } from './settlementWindow';

const { Pass, Single, Pair, Run, FourWithTwo } = proto.CardType;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const run = '456789TJQKA';
/**
 * The four parts share out the 54 cards as 17, 17, 17 and 3. With the bottom cards, seat 1 has 20
 * cards, which go out in four plays of 11, 6, 2 and 1.
 */
const [previous, own, next, bottom] = deal('b22445566789TJQKA', `3333${run}22`, 's456778899TTJJQQK', 'KAA');

/** Puts a player with a strong hand at seat 1 of a new table. */
function sitDown(firstBidder = 1, lookers = 0) {
  const log: string[] = [];
  const core = createCore(line => log.push(line));
  core.set({ seed: 3, seat: 1, firstBidder, deal: { hands: [previous, own, next], bottom } });
  const player = new ProtocolPlayer(core);
  player.login();
  const account = core.accounts[0]!;
  // Has to be set before the player enters, because the deal, which comes within the next second,
  // already uses up one of these items.
  account.lookers = lookers;
  player.enter();
  vi.advanceTimersByTime(1000);
  return { core, player, account, log };
}

/** Makes the player the landlord, who has to lead. */
function beginPlay() {
  const seated = sitDown();
  // Seat 1 bids first by default, and a bid of 2 ends the bidding at once, so no other seat gets
  // to bid.
  seated.player.bid(2);
  vi.advanceTimersByTime(1000);
  return seated;
}

test('a player can win a round and claim the reward for a video', () => {
  const { player, account } = beginPlay();
  const opened = [
    proto.AckAutoLogin,
    proto.AckEnterRoom,
    proto.AckEnterTable,
    proto.NotStartGame,
    proto.NotDealCard,
    proto.NotCallScore,
    proto.NotConfirmKing,
    proto.NotDiscard,
  ];
  expect(namesOf(player.received)).toEqual(namesOf(opened));
  // The card counter includes the bottom cards. Otherwise, it would reveal them.
  const leftCard = { count: [0, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 2, 1, 1] };
  const dealt = { cards: own, nextSeat: 1, countdown: 15, leftCard };
  expect(player.last(proto.NotDealCard)).toMatchObject(dealt);
  expect(player.last(proto.NotCallScore)).toMatchObject({ nextSeat: -1, lastActionSeat: 1 });
  const confirmed = { baseScore: 2, dealseat: 1, bottomCard: bottom, cardCount: [17, 20, 17], countdown: 20 };
  expect(player.last(proto.NotConfirmKing)).toMatchObject(confirmed);
  const opening = player.last(proto.NotDiscard);
  expect(opening).toMatchObject({ cardType: 0, discards: [], lastActionSeat: 0, nextSeat: 1, countdown: 20 });
  // Each entry counts the unseen cards of one strength, starting with the threes, all four of
  // which the player holds. The bottom cards K, A and A have now joined the hand, so the kings
  // fall from 3 to 2 and the aces from 3 to 1.
  expect(opening.leftCard?.count).toEqual([0, 3, 3, 3, 3, 3, 3, 3, 3, 3, 2, 1, 2, 1, 1]);

  const plays = [
    [Run, run],
    [FourWithTwo, '3333AA'],
    [Pair, '22'],
    [Single, 'K'],
  ] as const;
  for (const [cardType, cards] of plays) {
    // On the player's turn, their previous play is no longer on the table.
    expect(account.table?.snapshot('').table?.chairs?.[1]?.discard).toEqual([]);
    expect(player.play(cardType, cards)).toBe(0);
    // Five seconds are enough for both computer players to answer, and too short for the player's
    // own 20-second countdown to run out.
    vi.advanceTimersByTime(5000);
  }
  for (const { cardType, discards } of player.all(proto.NotDiscard))
    expect(cardType === Pass).toBe(discards.length === 0);
  const closed = [proto.AckDiscard, proto.NotDiscard, proto.NotShowCards, proto.NotSettlement];
  expect(namesOf(player.received.slice(-4))).toEqual(namesOf(closed));
  const open = player.last(proto.NotShowCards).cards.map(({ handCards }) => handCards.map(strength));
  expect(open).toEqual(open.map(hand => [...hand].sort((a, b) => b - a)));
  const end = { nextSeat: -1, lastActionSeat: 1, cardCount: [17, 0, 17] };
  expect(player.last(proto.NotDiscard)).toMatchObject(end);
  const { winnerSeat, userBills, norvikSettleGameData } = player.last(proto.NotSettlement);
  expect([winnerSeat, userBills.map(bill => bill.changeChips)]).toEqual([1, [-400, 800, -400]]);
  const { data } = JSON.parse(text(norvikSettleGameData?.jsonResp ?? utf8('{}')));
  expect(data).toMatchObject({ cash: 8, video_cash: 16, guide_flag: 0, auxiliary_Info: {} });
  expect(account).toMatchObject({ cash: 10850, gold: 305, rounds: 1, wins: 1, table: undefined });

  player.tableId = '';
  player.enter(); // the next round begins before the end of the video
  const claim = () => player.ask(proto.ReqGetAdAward, { ad_type: utf8(data.ad_type) });
  expect(claim().data).toMatchObject({
    ad_type: data.ad_type,
    cash: 16,
    cash_balance: 116.5,
    gold: 5,
    gold_yuan: 0.05,
    gold_balance: 310,
    gold_balance_yuan: 3.1,
  });
  expect(claim()).toEqual({ code: 1, message: '奖励已领取' });
  // Balances are kept in hundredths. The round itself paid 8, and the claim adds only the rest of
  // the 16: 10850 + 800 = 11650. The second claim adds nothing.
  expect(account).toMatchObject({ cash: 11650, gold: 310, table: { id: player.tableId } });
});

/** Advances the clock from timer to timer until a condition is met. */
function runUntil(awaited: string, isMet: () => boolean) {
  // Going from timer to timer stops the clock as soon as the condition holds, so later steps can
  // measure from that moment. Without the limit, repeating timers such as the heartbeat could keep
  // the loop going forever.
  for (let timers = 0; !isMet(); timers++) {
    if (timers > 1000) throw new Error(`${awaited} has not come after 1000 timers`);
    vi.advanceTimersToNextTimer();
  }
}
const runUntilTurn = (player: ProtocolPlayer, seat: number) =>
  runUntil(`the turn of seat ${seat}`, () => player.all(proto.NotDiscard).at(-1)?.nextSeat === seat);

/**
 * Each entry builds a new table and stops while a turn is still open. The player has to act in all
 * stages except `waiting`. In `following`, seat 0 bids first and becomes the landlord, so the
 * player answers a play instead of leading.
 */
const stages = {
  bidding: () => sitDown(),
  leading: () => beginPlay(),
  waiting() {
    const seated = beginPlay();
    seated.player.play(Run, run);
    return seated;
  },
  following() {
    const seated = sitDown(0);
    runUntilTurn(seated.player, 1);
    return seated;
  },
};
const bytes = (...values: number[]) => new Uint8Array(values);
const three = own[0]!;
const raw = (data: string | Uint8Array) => (player: ProtocolPlayer) => player.raw(data);
/**
 * The fields in `more` come last and replace those of the stamp, so a request can name another
 * table or seat while the rest stays valid.
 */
const play =
  (cardType: number, discards: number[], more: object = {}) =>
  (player: ProtocolPlayer) =>
    player.send(proto.ReqDiscard, { ...player.stamp, cardType, discards, ...more });
const bid = (callScore: number) => (player: ProtocolPlayer) => player.bid(callScore);

type Refusal = MessageType<{ result: number }> & { name: string };

// Rows with a reply type hold readable requests that break a rule. Rows without one hold messages
// that cannot be read as a request and get no answer. For example, a 2-byte body makes a frame of
// 18 bytes; cut to 16, only the header is left, which still announces 2.
test.each<[string, keyof typeof stages, (player: ProtocolPlayer) => void, reply?: Refusal]>([
  ['a text message', 'leading', raw('hello')],
  ['a message with an incomplete header', 'leading', raw(bytes(0, 0, 0, 0, 0, 4))],
  [
    'a message with a wrong length in the header',
    'leading',
    raw(frame(proto.ReqDiscard.code, bytes(8, 1)).subarray(0, 16)),
  ],
  ['a message with an invalid body', 'leading', raw(frame(proto.ReqDiscard.code, bytes(10, 200)))],
  ['a message with an unknown code', 'leading', raw(frame(0x0500ff, bytes()))],
  ['a play during the bidding', 'bidding', play(Single, [three]), proto.AckDiscard],
  ['a bid of three', 'bidding', bid(3), proto.AckCallScore],
  ['a negative bid', 'bidding', bid(-1), proto.AckCallScore],
  ['a bid after the bidding', 'leading', bid(2), proto.AckCallScore],
  ['a play at another table', 'leading', play(Single, [three], { tableId: utf8('T1') }), proto.AckDiscard],
  ['a play from another seat', 'leading', play(Single, [three], { seatNo: 0 }), proto.AckDiscard],
  ["a play with another player's card", 'leading', play(Single, [previous[0]!]), proto.AckDiscard],
  ['a play with a card that does not exist', 'leading', play(Single, [0]), proto.AckDiscard],
  ['a play that contains the same card twice', 'leading', play(Pair, [three, three]), proto.AckDiscard],
  ['an invalid combination of cards', 'leading', play(Single, own.slice(3, 6)), proto.AckDiscard],
  ['a play with the wrong card type', 'leading', play(Pair, [three]), proto.AckDiscard],
  ['a pass instead of a lead', 'leading', play(Pass, []), proto.AckDiscard],
  ['a play out of turn', 'waiting', play(Single, [three]), proto.AckDiscard],
  ['a play that is too low', 'following', play(Single, [three]), proto.AckDiscard],
  [
    'a request to end autoplay before it has begun',
    'leading',
    player => player.send(proto.ReqTrust, { ...player.stamp, status: 1 }),
    proto.AckTrust,
  ],
  [
    'a request for a recommended lead after somebody else has led',
    'following',
    player => player.send(proto.ReqRecommendDiscard, player.stamp),
    proto.AckRecommendDiscard,
  ],
  [
    'a request to enter another table',
    'leading',
    player => player.send(proto.ReqEnterTable, { tableId: utf8('T1') }),
    proto.AckEnterTable,
  ],
])('%s has no effect', (_, stage, act, refusal) => {
  const { core, player, account, log } = stages[stage]();
  // A second player shows whether the request reaches anyone else. Both have to be seated before
  // the message lists are emptied, or the messages from entering would count.
  const other = new ProtocolPlayer(core);
  other.login();
  other.enter();
  const before = account.table?.snapshot('');
  player.received.length = other.received.length = 0;
  act(player);
  expect(namesOf(player.received)).toEqual(refusal ? [refusal.name] : []);
  // The log is not emptied before the act, so a single line also proves that the preparation
  // caused no refusal.
  expect(log).toEqual([expect.stringMatching(refusal ? /^refused/ : /^ignored/)]);
  if (refusal) expect(player.last(refusal).result).toBe(1);
  // The clock has not moved since the first snapshot, so even the remaining time has to be equal.
  expect(account.table?.snapshot('')).toEqual(before);
  expect(other.received).toEqual([]);
});

test('a request that is sent twice by a double tap takes effect only once', () => {
  const { core, player, account } = beginPlay();
  const twice = (act: () => void) => {
    player.received.length = 0;
    act();
    act();
    return namesOf(player.received);
  };
  // The first play is confirmed and announced. The second gets only a reply, because the turn has
  // passed on.
  const played = [proto.AckDiscard, proto.NotDiscard, proto.AckDiscard];
  expect(twice(() => play(Single, [three])(player))).toEqual(namesOf(played));

  account.table?.leave();
  const start = () => player.send(proto.ReqEnterRoom, { tableId: utf8('') });
  twice(start);
  // Equal replies mean that the second request led to the table of the first one instead of
  // creating another.
  const [first, second] = player.all(proto.AckEnterRoom);
  expect(first).toEqual(second);
  player.enter();
  vi.advanceTimersByTime(1000);
  // An accepted bid is answered only by the announcement, so the direct reply belongs to the
  // second bid, which comes after the bidding has ended.
  expect(twice(() => player.bid(2))).toEqual(namesOf([proto.NotCallScore, proto.AckCallScore]));
  expect(core.accounts).toHaveLength(1);
});

test('only configuration and consent requests work without a login', () => {
  const player = new ProtocolPlayer(createCore());
  for (const type of [proto.ReqGetUserInfo, proto.ReqGetAdAward, proto.ReqRecordExtract, proto.ReqLogOff]) {
    expect(player.ask(type, {})).toMatchObject({ code: 12003 });
  }
  const refusals: [Parameters<typeof player.send>[0], Refusal][] = [
    [proto.ReqEnterRoom, proto.AckEnterRoom],
    [proto.ReqEnterTable, proto.AckEnterTable],
    [proto.ReqDiscard, proto.AckDiscard],
    [proto.ReqTrust, proto.AckTrust],
    [proto.ReqCallScore, proto.AckCallScore],
    [proto.ReqRecommendDiscard, proto.AckRecommendDiscard],
  ];
  for (const [request, reply] of refusals) {
    player.send(request, {});
    expect(player.last(reply).result).toBe(1);
  }
  expect(player.ask(proto.ReqUserConfig, {})).toMatchObject({ code: 0 });
  expect(player.ask(proto.ReqAgreementReport, { report_type: 1 })).toMatchObject({ code: 0 });
});

test('the server bids and plays for a player who runs out of time', () => {
  const { player } = sitDown();
  // The player is shown a countdown of 15 seconds, but the server waits one more: nothing happens
  // up to 15,999 ms, and at 16,000 ms it passes with a score of 0.
  vi.advanceTimersByTime(15_999);
  expect(player.all(proto.NotCallScore)).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(player.last(proto.NotCallScore)).toMatchObject({ lastActionSeat: 1, callScore: 0 });

  const plays = () => player.all(proto.NotDiscard);
  runUntilTurn(player, 1);
  // A turn of 20 seconds has the same extra second. The clock stands at the start of the turn
  // here, so by 21,000 ms the server has announced autoplay and played.
  vi.advanceTimersByTime(20_900);
  expect(player.all(proto.NotChairStatus)).toEqual([]);
  vi.advanceTimersByTime(100);
  expect(player.last(proto.NotChairStatus)).toMatchObject({
    type: 4,
    chair: { seatNo: 1, status: 2 },
  });
  expect(plays().at(-1)).toMatchObject({ lastActionSeat: 1, nextSeat: 2 });

  runUntilTurn(player, 1);
  vi.advanceTimersByTime(900);
  player.send(proto.ReqTrust, { ...player.stamp, status: 1 });
  expect(namesOf(player.received.slice(-2))).toEqual(namesOf([proto.AckTrust, proto.NotChairStatus]));
  expect(player.last(proto.NotChairStatus).type).toBe(5);
  // Ending autoplay does not restart the turn. 900 + 19,900 = 20,800 ms is still within the 21
  // seconds, and another 300 ms make 21,100, which is past them.
  vi.advanceTimersByTime(19_900);
  expect(plays().at(-1)?.nextSeat).toBe(1);
  vi.advanceTimersByTime(300);
  expect(plays().at(-1)?.nextSeat).toBe(2);
});

test('the cards are dealt up to three times until somebody bids', () => {
  const core = createCore();
  // The computer players pass, because the player has the strong cards. With this seed, they also pass later.
  const [previous, own, next, bottom] = deal('3456789TJQKA34567', `2222sb${run}`, '3456789TJQKA89TJQ', 'KA3');
  core.set({ seed: 76, seat: 1, firstBidder: 1, deal: { hands: [previous, own, next], bottom } });
  const player = new ProtocolPlayer(core);
  player.login();
  player.enter();
  vi.advanceTimersByTime(1000);
  const deals = () => player.all(proto.NotDealCard).map(({ cards }) => cards);
  // Everybody passes each time, and 5.1 seconds cover the other two bids and the next deal. After
  // the third deal there is no fourth: seat 1 becomes the landlord with a base score of 1.
  for (const count of [1, 2, 3]) {
    expect(deals()).toHaveLength(count);
    player.bid(0);
    vi.advanceTimersByTime(5100);
  }
  expect(player.last(proto.NotConfirmKing)).toMatchObject({ dealseat: 1, baseScore: 1 });
  expect(player.all(proto.NotStartGame)).toHaveLength(1);
  // As strings, the hands are compared by their cards. A set of arrays would compare identities
  // and have three members even if the cards were the same.
  expect(new Set(deals().map(String)).size).toBe(3);
  expect(deals().map(cards => cards.length)).toEqual([17, 17, 17]);
});

test('a client that has been silent for a minute has to connect again', () => {
  const { core, player } = sitDown();
  // Without the heartbeat, the client stays silent until the bid. The core checks for a timeout
  // before it reads a request, so the bid is not carried out.
  clearInterval(player.heartbeat);
  vi.advanceTimersByTime(60_000);
  player.bid(0);
  expect(player.open).toBe(false);
  expect(core).toHaveProperty('sessions.size', 0);
});

test("other players' cards are hidden until the round is over", () => {
  const { player, account } = stages.following();
  account.withdrawn = 130;
  const [first, mine, third] = account.table?.snapshot('http://test').table?.chairs ?? [];
  const play = player.last(proto.NotDiscard).discards;
  expect(player.last(proto.NotDiscard).lastActionSeat).toBe(0);
  // Seat 0 is the landlord and started with 20 cards. A hidden card appears as 0, so others see
  // how many cards are left but not which.
  expect(first).toMatchObject({ king: 1, discard: play, cards: Array(20 - play.length).fill(0) });
  expect(mine).toMatchObject({ king: 0, discard: [], cards: own, user: { extractAmount: 1 } });
  expect(third).toMatchObject({ user: { avatar: expect.stringMatching(/^http:\/\/test\/avatar\/\d+$/) } });
  expect(account.table?.snapshot('').table?.finalCards).toEqual({ cards: bottom });
  expect(sitDown().account.table?.snapshot('').table?.finalCards).toBeUndefined();
});

test('a peek item reveals the bottom cards during the bidding, and is used up', () => {
  const { player } = sitDown(1, 2);
  // The deal has used one of the two peek items. Entering again shows the bottom cards once more
  // without using the second.
  const items = { watch_hand_num: 1, card_recorder_num: 2 };
  const revealed = { finalCards: { cards: bottom }, norvikStartGameData: items };
  expect(player.last(proto.NotDealCard)).toMatchObject(revealed);
  expect(player.enter().table?.finalCards).toEqual({ cards: bottom });
  player.ask(proto.ReqGetUserInfo, {});
  expect(player.last(proto.AckGetUserInfo)).toMatchObject({ cardRecorderNum: 2, watchHandNum: 1 });
});

// In each case, the connection is cut after the message `last`. The player returns after `away` milliseconds.
test.each<[when: string, last: { code: number }, away: number, snapshot: object]>([
  ['before the deal', proto.AckEnterTable, 3000, { gamePhase: 0, activeSeat: -1 }],
  ['during the bidding', proto.NotDealCard, 3000, { gamePhase: 2, activeSeat: 1, remainingTime: 12 }],
  ['at their first turn', proto.NotDiscard, 5000, { gamePhase: 3, activeSeat: 1, remainingTime: 15 }],
  ['for longer than a turn', proto.NotDiscard, 22_000, { gamePhase: 3, baseScore: 2 }],
  [
    'until the round is over',
    proto.NotDiscard,
    300_000,
    { gamePhase: 6, activeSeat: -1, chairs: Array(3).fill(expect.objectContaining({ status: 1 })) },
  ],
])('a player who is offline %s can rejoin the table', (_, last, away, snapshot) => {
  const core = createCore();
  core.set({ seed: 3, seat: 1, firstBidder: 1, deal: { hands: [previous, own, next], bottom } });
  // Has to come before the player enters, because the cut waits for the next message of this type.
  core.cut(last);
  const before = new ProtocolPlayer(core);
  const login = before.login();
  before.enter();
  vi.advanceTimersByTime(1000);
  if (before.open) before.bid(2);
  vi.advanceTimersByTime(1000);
  expect(before.open).toBe(false);
  // If the cut came before the second wait, that wait already counts as time away. After the deal,
  // 1000 + 2000 ms make 3000, which leaves 12 of the 15 seconds.
  vi.advanceTimersByTime(away - (last === proto.NotDiscard ? 0 : 1000));

  const player = new ProtocolPlayer(core);
  player.login(login);
  expect(player.tableId).toBe(before.tableId);
  const { table } = player.enter();
  expect(table).toMatchObject(snapshot);
  // Five minutes let the round end without the player's help. The result has to arrive exactly
  // once, whether the round ended before or after the return.
  vi.advanceTimersByTime(300_000);
  expect(player.all(proto.NotSettlement)).toHaveLength(1);
  expect(core.accounts[0]!.table).toBeUndefined();
});

test.each([
  ['a player who missed the result of a round receives it after reconnecting', '', 1],
  ['a player who claims the reward for an earlier round still receives the latest result', 'settle-1', 1],
  [
    'a player who has already claimed the reward for a round does not receive the result again',
    'settle-2',
    0,
  ],
])('%s', (_, claimed, results) => {
  const core = createCore();
  // Only one result message is dropped, so the result can still arrive when the server sends it
  // again.
  core.answer(proto.NotSettlement, 'drop');
  const before = new ProtocolPlayer(core);
  const login = before.login();
  const account = core.accounts[0]!;
  // Adds an earlier round without playing it. The round played below is therefore the second,
  // whose reward is `settle-2`.
  recordRound(account, 1);
  before.enter();
  runUntil('the end of the round', () => account.rounds === 2);

  const player = new ProtocolPlayer(core);
  player.login(login);
  const { table } = player.enter();
  expect(Math.min(...table!.chairs.map(({ money }) => money))).toBe(0); // the client shows these as gains
  // Only a claim for the latest round stops its result from being sent again; a claim for the
  // earlier one changes nothing about it.
  if (claimed) expect(player.ask(proto.ReqGetAdAward, { ad_type: utf8(claimed) }).code).toBe(0);
  vi.advanceTimersByTime(60_000);
  expect(player.all(proto.NotSettlement)).toHaveLength(results);
  expect(account.table).toBeUndefined();
});
