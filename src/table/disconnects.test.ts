/*
 * Plays whole rounds against the test server while connections drop, messages get lost or scenes
 * reload, and compares what the table shows with the server's state. The usual course is to
 * prepare the server, start a round, disturb it, play on with `check` after each step, and leave.
 * The tests share one server, one client and its socket settings, so a test that adds latency or
 * hooks has to undo them before the next one runs.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { deck } from '../../server/cards';
import { leftovers } from '../../tests/leftovers';
import { matching, own, playsItself, settlement, startButton } from '../../tests/nodePaths';
import { act, isTurn, leave, look, playOn, ready, start, truth } from '../../tests/player';
import { ProtocolPlayer } from '../../tests/protocolPlayer';
import { asked, enterHall, pass, Socket, server, until } from '../../tests/world';
import { Room } from '../connection';
import { app, stage } from '../engine';
import { find, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { proto } from '../protocol';
import { IPopUpBus } from '../toolkit';
import { IMasterModel } from './bidding/interfaces';
import { AppUIType, FinishPopupView } from './round/interfaces';
import { Place } from './seats/interfaces';
import { IBgmBus } from './sounds/interfaces';

beforeAll(() => enterHall());

const later = (ms: number, step: () => void) => void setTimeout(step, ms);

/** Records the messages that the server sends while `act` runs. */
async function listen(act: () => Promise<void>): Promise<{ code: number }[]> {
  // The spy still calls the real method, so the client receives the messages as usual.
  const transmit = vi.spyOn(server, 'transmit');
  await act();
  const messages = transmit.mock.calls.map(([, type]) => type);
  transmit.mockRestore();
  return messages;
}

/** Number of the player's turns in which both neighbours had cards on the table. */
let contested = 0;

/** Checks that the table matches the server's state, and that the player can pass unless they lead. */
async function check(): Promise<void> {
  await pass(2); // until the client has reconnected and all animations have ended
  expect(look()).toMatchObject(truth());
  for (const { play, tip } of look().seats) if (play.length > 0) expect(tip).not.toBe('NotOutCard');
  // While the player can bid, there is no play to pass on, so the rule about the pass buttons does
  // not apply yet.
  if (!isTurn() || ready('call0')) return;
  const plays = look().seats.filter(({ play }) => play.length > 0).length;
  // With no cards on the table the player leads, and neither pass button may be ready. With the
  // cards of one or two seats there, one of the buttons must be.
  expect(ready('pass') || ready('mustPass')).toBe(plays > 0);
  if (plays === 2) contested++;
}

async function playRound(): Promise<void> {
  await start();
  await playOn(check);
  await leave();
}

test('after a disconnect at any point in a round, the player returns to the same table', async () => {
  server.set({ seed: 13, seat: 2, firstBidder: 2 });
  // The first round runs undisturbed and yields the list of messages. Each message then gets a
  // round of its own, in which the connection is cut at that point. The fixed seed keeps the
  // rounds alike, so that the same messages come up again.
  const messages = (await listen(playRound)).filter(({ code }) => code >= Room);
  const seen = new Map<number, number>();
  for (const message of messages) {
    // Tells repeated messages of one kind apart. If the codes were 5, 7, 5, the cuts would come at
    // the first 5, the first 7 and the second 5.
    const count = (seen.get(message.code) ?? 0) + 1;
    seen.set(message.code, count);
    server.cut(message, count);
    await playRound();
  }
  // Makes sure that the passing rule was really exercised: with 40 messages, more than 20
  // contested turns are needed over all rounds.
  expect(contested).toBeGreaterThan(messages.length / 2); // if this fails, choose another seed
});

test.each([proto.AckEnterRoom, proto.AckEnterTable])(
  'a round can be played even if a request for the table gets no reply',
  async reply => {
    server.answer(reply, 'drop');
    await start();
    // The connection stays up, so nothing but the client's own handling of the lost reply can help
    // it during this wait.
    await pass(16);
    await playOn(check);
    await leave();
  },
);

test('if no result arrives, the player returns home with the new balance', async () => {
  server.answer(proto.NotSettlement, 'drop');
  await start();
  // Keeps the table object, because the loop must still be able to ask it for the end of the round
  // when the account no longer refers to it.
  const { table, cash } = server.accounts[0]!;
  while (!table!.isFinished) {
    await act();
    await pass(0.5);
  }
  await until(startButton, 45);
  await pass(0.5);
  // If the balance had not changed, the next check would also pass with the old amount on the
  // panel.
  expect(server.accounts[0]!.cash).not.toBe(cash);
  // The balance is stored in hundredths: 12345 has to appear as 123.45元.
  expect(text('GameCanvas_used/View/UI/MoneyView/txt')).toBe(
    `${(server.accounts[0]!.cash / 100).toFixed(2)}元`,
  );
});

test('a player quickly returns to the table even if the real-name service does not reply', async () => {
  await start();
  await until(isTurn);
  server.answer(proto.AckConfmeConfig, 'drop');
  server.cut();
  const messages = await listen(() => pass(5));
  // Finds the message type by identity, which works because `listen` returns the type objects
  // themselves. The reply has to come within the five seconds recorded above.
  expect(messages).toContain(proto.AckEnterTable);
  await playOn(check);
  await leave();
});

test('a player who misses the deal does not see the bottom cards of the previous round', async () => {
  server.set({ seed: 13 });
  await playRound();
  // Another seed deals other cards, so bottom cards left over from the first round would not match
  // the server's state when `check` compares them.
  server.set({ seed: 15 });
  server.cut(proto.NotStartGame);
  await playRound();
});

/** Sends the client another snapshot of the table, with other data about the bottom cards. */
async function sendSnapshot(finalCards?: { cards: number[] }): Promise<void> {
  const { table, ...more } = server.accounts[0]!.table!.snapshot('');
  // `finalCards` comes last and replaces the field of the real snapshot. Without an argument it is
  // undefined, so the client learns nothing about the bottom cards.
  server.push(proto.AckEnterTable, { ...more, table: { ...table, finalCards } });
  await pass(1);
}

test('bottom cards stay face down if the server does not send them', async () => {
  server.set({ seed: 13, seat: 0, firstBidder: 1 });
  // A complete round first, so that the client has known bottom cards that could wrongly reappear
  // in the next one.
  await playRound();
  server.answer(proto.NotDealCard, 'drop');
  server.answer(proto.NotConfirmKing, 'drop');
  await start();
  const phase = () => server.accounts[0]!.table!.snapshot('').table?.gamePhase;
  await until(() => phase() === proto.GamePhase.Playing);
  await sendSnapshot();
  expect(look()).toMatchObject({ middle: ['?', '?', '?'], bottom: [] });
  server.cut();
  await playOn(check);
  await leave();
});

test.each([undefined, { cards: [] }])(
  'known bottom cards stay visible until the next deal if a snapshot contains %j instead of them',
  async finalCards => {
    const bottom = [0x12, 0x5e, 0x5f];
    const others = deck.filter(card => !bottom.includes(card));
    // Deals the remaining cards in turn: seat 0 gets those at positions 0, 3, 6 and so on, seat 1
    // those at 1, 4, 7.
    const hands = [0, 1, 2].map(seat => others.filter((_, i) => i % 3 === seat)); // too weak for a bid
    server.set({ seat: 0, firstBidder: 0, deal: { hands, bottom } });
    Object.assign(server.accounts[0]!, { lookers: 1 });
    await start();
    await until(isTurn);
    await sendSnapshot(finalCards);
    expect(look().middle).toEqual(['2♠', 'b', 's']);
    await act(0);
    // The message about the next deal gets lost, so the snapshot alone has to make the client turn
    // the bottom cards face down again.
    server.answer(proto.NotDealCard, 'drop');
    const { hand } = truth();
    // Compares the hands as strings, because two separate arrays with the same cards would count
    // as different.
    await until(() => `${truth().hand}` !== `${hand}`);
    await sendSnapshot(finalCards);
    expect(look()).toMatchObject({ middle: ['?', '?', '?'], hand: truth().hand });

    server.set({ deal: undefined });
    await playOn(async () => {
      await sendSnapshot(finalCards);
      expect(look()).toMatchObject(truth());
    });
    await leave();
  },
);

test("the landlord's hand has the same rows after a reload of the page", async () => {
  server.set({ seed: 13, seat: 0, firstBidder: 0 });
  await start();
  do {
    await until(isTurn);
    await act();
    await pass(1);
  } while (look().hand.length > 14);
  // Counts the cards in each row, so the comparison covers how the hand is split and not which
  // cards it holds.
  const rows = () => find(`${own}/PlayerCardsViewDrag_Sorted/Rows`).children.map(row => row.children.length);
  const before = rows();
  objectMgr.Single(IMasterModel).id = Place.Nobody; // as on a page that has just loaded
  server.cut();
  await pass(2);
  expect(rows()).toEqual(before);
  await playOn();
  await leave();
});

test('automatic play of the last cards stops after a disconnect', async () => {
  server.set({ seed: 15, seat: 1, firstBidder: 1 });
  await start();
  // Plays turn by turn until the client starts to play the last cards by itself, so that the cut
  // falls into that phase.
  while (!shown(playsItself)) {
    await until(isTurn);
    await act();
    await pass(0.1);
  }
  server.cut();
  await until(isTurn);
  await check(); // the player has control again
  await playOn();
  await leave();
});

test('the table is cleared if the round ended during a disconnect', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  await act();
  await pass(27); // the server takes over from the player, and the other seats play
  // The table disappears before the cut, so the client finds no table to return to when it
  // reconnects, and has to clear its own.
  server.dropTable();
  server.cut();
  await until(startButton);
  expect(look()).toMatchObject({ hand: [], middle: [], counter: [], buttons: [] });
  const empty = { landlord: false, count: '', play: [], acts: false, tip: undefined };
  for (const seat of look().seats) expect(seat).toMatchObject(empty);
  await playRound();
});

// The moments differ so that the table disappears at different stages of the reconnection, three
// of them shortly after one second.
test.each([0.5, 1.03, 1.15, 1.23])(
  'if the server closes the table %f s after a disconnect, the client does not request a new table',
  async seconds => {
    await start();
    await until(isTurn);
    server.cut();
    await pass(seconds);
    server.dropTable();
    server.answer(proto.AckConfmeConfig, 'drop'); // delays the end of the login by three seconds
    server.cut();
    await pass(5);
    // A request for a new table would give the account a table again, so both values together show
    // that the client stayed at home.
    expect([server.accounts[0]?.table, shown(startButton)]).toEqual([undefined, true]);
  },
);

test.each([
  [0, 0.95],
  [0.15, 0.8],
  [0.3, 0.4],
])(
  'a player who missed the end of a round sees the result despite another disconnect (latency %f s, %f s later)',
  async (latency, seconds) => {
    server.set({ seed: 15, seat: 0, firstBidder: 0 });
    await start();
    await until(isTurn);
    await act();
    // From here on the server plays for the player, so the round can end without them.
    await until(() => ready('endTrust'), 30);
    const { table } = server.accounts[0]!;
    // The rest of the round runs at high speed while the client is offline, so the client misses
    // its end.
    server.set({ speed: 1000 });
    server.offline(true);
    await until(() => table!.snapshot('').table!.gamePhase === proto.GamePhase.Finished);
    server.set({ speed: 1 });
    // The network takes milliseconds, the table of cases seconds: 0.15 becomes 150.
    Socket.network.latency = latency * 1000;
    server.offline(false);
    await until(() => server.accounts[0]!.session);
    await pass(seconds);
    server.cut();
    // Forgets the earlier requests, so that the count below covers only those after the second
    // disconnect.
    server.frames.length = 0;
    await until(() => ready('close'));
    expect(asked(proto.ReqEnterRoom)).toHaveLength(1);
    server.push(proto.AckEnterTable, { result: 1 }); // the reply to a request from before the result
    await pass(1);
    expect(shown(startButton)).toBe(false);
    await leave();
    Socket.network.latency = 0;
    await pass(latency); // until the delayed messages have arrived
  },
);

test.each([
  [1, 0],
  [2, 0],
  [1, 0.5],
  [2, 0.5],
  [1, 1.5],
  [2, 1.5],
])(
  'the player sees the result once if the phone changes networks %i times, each %f s after the server has sent it',
  async (changes, seconds) => {
    let left = changes;
    // Bound before the spy replaces the method, so that the mock can send messages without calling
    // itself.
    const transmit = server.transmit.bind(server);
    vi.spyOn(server, 'transmit').mockImplementation((session, type, fields) => {
      // Other messages do not use up `left`, because the type is tested first. With two changes,
      // the first two transmissions of the result are disturbed and the third goes through.
      const isDue = type.code === proto.NotSettlement.code && left-- > 0;
      // With a delay, the result is sent first and the network changes later. Without one, the
      // network changes before the sending, and the connection is cut right after it.
      if (isDue && seconds > 0) later(seconds * 1000, () => Socket.switchNetwork(true));
      else if (isDue) Socket.switchNetwork(true); // the result gets lost
      transmit(session, type, fields);
      if (isDue && seconds === 0) server.cut();
    });
    const opened = vi.fn();
    objectMgr.Single(IPopUpBus).GetPopup(FinishPopupView)!.onOpen.Add(opened);
    await start();
    await playOn();
    await leave();
    await pass(21); // until the next heartbeat
    // However often the server repeats the result, the window may open only once, and the finished
    // table must be gone from the account.
    expect([opened.mock.calls.length, shown(startButton), server.accounts[0]?.table]).toEqual([
      1,
      true,
      undefined,
    ]);
    vi.mocked(server.transmit).mockRestore();
  },
);

test('the player leaves a table that was rejoined after the result had arrived', async () => {
  await start();
  const { table } = server.accounts[0]!;
  await playOn();
  server.push(proto.AckEnterTable, table!.snapshot(''));
  await pass(0.1);
  await leave();
  expect(leftovers()).toEqual([]);
});

test('a result that is still open closes by itself when the player returns to another round', async () => {
  await start();
  await playOn();
  await pass(20); // until the server knows that the result has arrived
  // A second client logs in to the same account and enters a new round, while this one still shows
  // the old result.
  const otherPhone = new ProtocolPlayer(server);
  otherPhone.login(server.accounts[0]);
  otherPhone.enter();
  await pass(2);
  tap('CanvasTips/AlertView/main/buttons/sureBtnNode');
  await until(() => !shown(settlement), 10);
  await playOn(check);
  await leave();
});

test('the round continues after the scene has been reloaded', async () => {
  await start();
  await until(isTurn);
  await act();
  // Each scene must have loaded before the next step, or the second load would overtake the first.
  for (const scene of ['loadingScene', 'main']) {
    stage.load(scene);
    await until(() => stage.sceneName === scene);
  }
  server.cut();
  await pass(2);
  await playOn(check);
  await leave();
  await playRound();
});

test('a new round does not show the old bid, even if a restarted server reuses the round id', async () => {
  server.set({ seat: 0, firstBidder: 0 });
  // A restart before each of the two rounds makes the server reuse the id, so the client cannot
  // tell the rounds apart by it.
  server.matching.restart();
  await start();
  await playOn();
  server.matching.restart();
  for (const scene of ['loadingScene', 'main']) {
    stage.load(scene);
    await until(() => stage.sceneName === scene);
  }
  server.cut();
  await pass(3);
  await start();
  await until(isTurn);
  // This is the state before any bid: a score of zero and all three choices still open.
  expect(look()).toMatchObject({ score: '0底', buttons: ['call0', 'call1', 'call2'] });
  await playOn();
  await leave();
});

test('a pending settlement window does not open after the scene has been reloaded', async () => {
  await start();
  await until(isTurn);
  server.push(proto.NotSettlement, {});
  server.dropTable();
  for (const scene of ['loadingScene', 'main']) {
    stage.load(scene);
    await until(() => stage.sceneName === scene);
  }
  // Gives the pending window enough time to open if the reload had not cancelled it.
  await pass(2.5);
  expect([shown(settlement), shown(startButton)]).toEqual([false, true]);
});

test('a result that arrives just before a rejected login opens after the next login', async () => {
  Socket.onMessage = (_, code) => {
    if (code !== proto.NotSettlement.code) return;
    // Removes the hook at once, so that a repeated result does not set up the rejection and the
    // cuts again.
    Socket.onMessage = () => {};
    server.answer(proto.AckAutoLogin, { json: '{"code":12003,"message":""}' });
    // The first cut leads to the login that is rejected, the second to another login, after which
    // the result must open.
    for (const delay of [100, 2500]) later(delay, () => server.cut());
  };
  await start();
  await playOn();
  await leave();
  expect([shown(startButton), server.accounts[0]?.table]).toEqual([true, undefined]);
});

test.each(['ws://other:50087', 'other'])(
  'a round continues if the login reply contains the server "%s"',
  async serverUrl => {
    const open = vi.spyOn(server, 'open');
    await start();
    await until(isTurn);
    server.answer(proto.AckAutoLogin, { serverUrl });
    server.cut();
    await playOn(check);
    await leave();
    // An address with a port has to be used for the next connection, with http in place of ws in
    // its origin. For the bare name, any origin will do.
    const origin = serverUrl.includes(':') ? 'http://other:50087' : expect.anything();
    expect(open.mock.lastCall?.[0].origin).toEqual(origin);
    open.mockRestore();
  },
);

/** Waits until the round begins. Meanwhile, the home panel must not appear. */
const untilRound = () =>
  until(() => {
    // Runs at every poll, so the test fails as soon as a poll finds the panel visible, not just at
    // the end.
    expect(shown(startButton)).toBe(false);
    return isTurn();
  }, 30);

test.each([
  [
    'the request for a table fails',
    () => {
      server.answer(proto.AckEnterRoom, { tableId: 'T1' });
      later(400, () => server.dropTable());
    },
  ],
  [
    'a repeated request for a table fails',
    () => {
      server.answer(proto.AckEnterTable, 'drop');
      server.cut(proto.AckEnterTable);
      // Two replies are prepared for two requests: the first names no table, the second names one.
      server.answer(proto.AckEnterRoom, {});
      server.answer(proto.AckEnterRoom, { tableId: 'T1' });
    },
  ],
])('a player who waits for a round gets another table if %s', async (_, happen) => {
  happen();
  await start();
  await untilRound();
  await playOn(check);
  await leave();
});

test('a player who has waited too long returns home, but still gets to a round that begins later', async () => {
  const music = vi.spyOn(objectMgr.Single(IBgmBus), 'PlayByType');
  // The search takes longer than the 30 seconds allowed below for the return home, so the client
  // has to give up first.
  server.set({ search: 33 });
  await start();
  await until(startButton, 30);
  expect(text('CanvasTips/ToastViewEx/CoreToastItemView/Body/txt')).toBe('网络异常，请稍后再试');
  expect(music).toHaveBeenLastCalledWith(AppUIType.Lobby);
  server.set({ search: 0 });
  // There is no second `start`: the round comes from the search that the server was still carrying
  // out.
  await playOn(check);
  await leave();
});

test.each([
  [
    'disconnect',
    () => server.offline(true),
    () => {
      server.offline(false);
      tap('CanvasTips/AlertView/main/buttons/sureBtnNode');
    },
  ],
  ['visit to another app', app.hide, app.show],
])(
  'after a long %s, the client does not look for a round that the player wanted before it',
  async (...row) => {
    const [, leaveGame, comeBack] = row;
    // The timer is set before `start`, so that the player leaves while the request for a round is
    // under way.
    later(100, leaveGame);
    await start();
    await pass(40);
    comeBack();
    await pass(5);
    expect([server.accounts[0]!.table, shown(startButton), shown(matching)]).toEqual([
      undefined,
      true,
      false,
    ]);
  },
);

test.each([
  ['the server closes the table', 0.5, () => server.dropTable()],
  ['the request for a table is lost', 0.1, () => {}],
  ['the server finds the table', 2, () => {}],
  ['the server is still looking for a table', 1, () => server.set({ search: 3 })],
])('after a disconnect in which %s, the player goes on waiting for a round', async (_, seconds, happen) => {
  // Cases under one second get a table immediately. The others search for 2.2 seconds: a
  // disconnect from 2 to 2.5 seconds hides the moment of the find, while one from 1 to 1.5 ends
  // during the search, which that case prolongs.
  server.set({ search: seconds < 1 ? 0 : 2.2 });
  later(seconds * 1000, () => {
    happen();
    server.offline(true);
  });
  later(seconds * 1000 + 500, () => server.offline(false));
  await start();
  await untilRound();
  server.set({ search: 0 });
  await playOn(check);
  await leave();
});

test('the player gets a new table even if the server closes the finished one during matchmaking', async () => {
  Socket.onMessage = (_, code) => {
    if (code === proto.NotSettlement.code) Socket.switchNetwork(); // the server gets no more messages
  };
  await playRound();
  Socket.onMessage = () => {};
  Socket.switchNetwork(true);
  Socket.network.latency = 100;
  // Clears the recorded requests, so that the wait below ends only at a request made after the
  // reconnection.
  server.frames.length = 0;
  await until(() => asked(proto.ReqEnterTable).length);
  await pass(0.7); // the server closes the table as soon as a message follows the result, one second later
  await start();
  await untilRound();
  await playOn();
  await leave();
  Socket.network.latency = 0;
  await pass(0.1); // until the delayed messages have arrived
});

test('on a slow connection, the home panel stays hidden during matchmaking', async () => {
  server.set({ search: 0.1 });
  // Replies take noticeably longer than the search itself, which leaves gaps in which the home
  // panel could flash up.
  Socket.network.latency = 300;
  await start();
  await untilRound();
  server.set({ search: 0 });
  await playOn();
  await leave();
  Socket.network.latency = 0;
  await pass(0.3); // until the delayed messages have arrived
});

test('if the client logs in again just after the tap on the start button, the home panel stays hidden', async () => {
  // The timer runs alongside the round that starts next, so the new login falls into the beginning
  // of matchmaking.
  later(190, () => server.cut());
  await playRound();
});
