import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { Guide } from '../../server/account';
import { deck, strength } from '../../server/cards';
import type { Session } from '../../server/session';
import { buttons, own, seats, settlement, startButton, table } from '../../tests/nodePaths';
import { isTurn, leave, look, playOn, press, ready, start, touch, truth } from '../../tests/player';
import { account, asked, enterHall, pass, Socket, server, until } from '../../tests/world';
import { Game } from '../connection';
import { drag, find, point, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { IGuideCtrl } from '../guide/interfaces';
import { IGameEvent } from '../hall/reports/interfaces';
import { IExtractBarrageCtrl } from '../hall/withdrawal/interfaces';
import { proto } from '../protocol';
import { ISoundBus } from '../toolkit';

beforeAll(() => enterHall());

test.each([0, 1, 2])('the player can play a complete round at seat %i', async seat => {
  server.set({ seed: 15, seat, firstBidder: 0 });
  await start();
  await until(isTurn);
  const [account] = server.accounts;
  const { table, cash } = account!;
  await playOn(async () => {
    await pass(1.5); // until all animations have ended
    expect(look()).toMatchObject(truth());
    if (ready('pass') || !ready('hint')) return;
    const card = look().hand[0]!;
    touch(card);
    expect(ready('play')).toBe(true);
    touch(card);
    expect(ready('play')).toBe(false);
  });
  const { seats } = truth(table);
  expect(look().hand).toEqual([]);
  const left = look().seats.map(({ rest, play }) => [`${rest.length}`, play.length]);
  expect(left).toEqual(seats.map(({ count }) => [count, 0]));
  const results = [`${settlement}/Anim/Node/Results/Win`, `${buttons.close}/Captions/win`];
  expect(results.map(shown)).toEqual([account!.cash > cash, account!.cash > cash]);
  await leave();
  expect(look().seats.map(({ money }) => money)).toEqual(seats.map(({ money }) => money));
});

test('a new player who plays the first hint each time wins the first round', async () => {
  const left: string[][] = [];
  for (let seed = 0; seed < 8; seed++) {
    account().guide = Guide.FirstRound;
    server.set({ seed, seat: undefined, firstBidder: undefined });
    server.answer(proto.NotSettlement, { data: { guide_flag: 0 } }); // the guide would cover the home panel
    await start();
    await playOn();
    left.push(look().seats[0]!.rest);
    await leave();
  }
  expect(left.flat()).toEqual([]);
});

const countNodes = (node = find(table)): number =>
  node.children.reduce((sum, child) => sum + countNodes(child), 1);

/** Plays a round, and returns the paths of the sounds that the client plays. */
async function listenToRound(): Promise<string[]> {
  const spies = [vi.spyOn(Math, 'random').mockReturnValue(0), vi.spyOn(objectMgr.Single(ISoundBus), 'Play')];
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  server.answer(proto.NotSettlement, { data: { auxiliary_Info: {} } }, 2);
  await start();
  await playOn(async () => {
    await pass(1.5);
    expect(look()).toMatchObject(truth());
  });
  await press('close');
  await until(startButton, 2);
  const sounds = spies[1]!.mock.calls.flat().map(({ url }) => url);
  for (const spy of spies) spy.mockRestore();
  return sounds;
}

test('messages about the table have no effect when they arrive again', async () => {
  const sounds = await listenToRound();
  const nodes = countNodes();
  const transmit = server.transmit.bind(server);
  const repeat = vi.spyOn(server, 'transmit');
  const sendTwice = (between: (session: Session) => void) =>
    repeat.mockImplementation((session, type, fields) => {
      transmit(session, type, fields);
      if (type.code < Game + 0x10) return;
      between(session);
      transmit(session, type, fields);
    });
  sendTwice(() => {});
  expect(await listenToRound()).toEqual(sounds);
  expect(countNodes()).toBe(nodes);
  sendTwice(session => transmit(session, proto.AckEnterTable, account().table!.snapshot('')));
  await listenToRound();
  repeat.mockRestore();
});

test('a player who has bid cannot bid again when the deal arrives a second time', async () => {
  const messages = vi.spyOn(server, 'transmit');
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  const deal = messages.mock.calls.find(([, { code }]) => code === proto.NotDealCard.code)!;
  messages.mockRestore();
  await press('call1');
  server.transmit(...deal);
  await pass(0.1);
  expect(isTurn()).toBe(false);
  await playOn();
  await leave();
});

test('the game shows and announces a bid, a bomb and a spring', async () => {
  const play = vi.spyOn(objectMgr.Single(ISoundBus), 'Play');
  const cards = [...deck].sort((a, b) => strength(b) - strength(a));
  const hands = [0, 17, 34].map(first => cards.slice(first, first + 17));
  server.set({ seat: 0, firstBidder: 0, deal: { hands, bottom: cards.slice(51) } });
  await start();
  await until(isTurn);
  await press('call1');
  await until(isTurn);
  await pass(1.5);
  touch('A♠', 'A♥', 'A♣', 'A♦');
  await press('play');
  await pass(0.1);
  expect(shown(`${table}/RuleEffect/CardsTypeView_self/Bomb`)).toBe(true);
  await playOn();
  const sounds = play.mock.calls.map(([{ url }]) => url.replace('audios/game/', ''));
  expect(sounds).toEqual(
    expect.arrayContaining(['voice/call1', 'rule/voice/Bomb', 'sound/discard', 'sound/spring']),
  );
  play.mockRestore();
  server.set({ deal: undefined });
  await leave();
});

test.each([
  [0, [false, false, false]],
  [2, [true, false, true]],
])('a player with %i card counters sees the counter after each tap: %j', async (recorders, expected) => {
  Object.assign(account(), { recorders });
  const counter = `${table}/RecorderView`;
  server.set({ seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  await press('call2');
  await until(isTurn);
  const states = [0, 1, 2].map(taps => {
    if (taps) tap(`${counter}/Btn`);
    return shown(`${counter}/Panel`);
  });
  expect(states).toEqual(expected);
  await playOn();
  await leave();
});

test('other players who have reached 300 yuan in a round are marked after it', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  const userBills = [0, 1, 2].map(seatNo => ({ seatNo, changeChips: 100, chips: 30_000 }));
  server.answer(proto.NotSettlement, { userBills, data: { auxiliary_Info: {} } });
  await playOn();
  await press('close');
  const marked = seats.filter(seat => shown(`${seat}/ReachTipView/Figure`));
  expect(marked).toEqual([seats[1]]); // the third player had more than 300 yuan before the round
  await until(startButton, 2);
});

/** A deal that is too weak for the computer players to bid. */
const bottom = [0x12, 0x5e, 0x5f];
const others = deck.filter(card => !bottom.includes(card));
const weakDeal = { bottom, hands: [0, 1, 2].map(seat => others.filter((_, i) => i % 3 === seat)) };

test('if nobody bids, new cards are dealt', async () => {
  server.set({ seat: 1, firstBidder: 1, deal: weakDeal });
  await start();
  await until(isTurn);
  await pass(0.5);
  const { hand } = look();
  await pass(16); // a player who runs out of time makes no bid
  await until(isTurn);
  await pass(0.5);
  expect(look().hand).not.toEqual(hand);
  expect(look()).toMatchObject(truth());
  expect(look().buttons).toEqual(['call0', 'call1', 'call2']);
  expect(look().seats.map(({ tip }) => tip)).toEqual([undefined, undefined, undefined]);
  server.set({ deal: undefined });
  await playOn();
  await leave();
});

test('the player can bid again if the server deals the same cards again', async () => {
  server.set({ seat: 0, firstBidder: 0, deal: weakDeal });
  server.answer(proto.NotDealCard, { cards: weakDeal.hands[0] }, 2);
  await start();
  await until(isTurn);
  await press('call0');
  await until(isTurn);
  expect(ready('call2')).toBe(true);
  server.set({ deal: undefined });
  server.cut(); // the server has actually dealt other cards
  await playOn();
  await leave();
});

test('a player can bid twice in a row if the server allows it', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  server.answer(proto.NotCallScore, { nextSeat: 0 });
  await start();
  await until(isTurn);
  await press('call1');
  expect(look().buttons).toEqual(['call0', 'call2']);
  server.cut(); // it is actually the next player's turn
  await playOn();
  await leave();
});

test('a turn has a countdown even if the client has received a snapshot just before the turn', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  const transmit = server.transmit.bind(server);
  const messages = vi.spyOn(server, 'transmit').mockImplementation((session, type, fields) => {
    if (type.code === proto.NotDealCard.code || type.code === proto.NotDiscard.code) {
      const snapshot = account().table!.snapshot('');
      const table = { ...snapshot.table, remainingTime: 0 };
      transmit(session, proto.AckEnterTable, { ...snapshot, table });
    }
    transmit(session, type, fields);
  });
  await start();
  for (const button of ['call2', 'hint'] as const) {
    await until(() => ready(button));
    expect(look().seats[0]!.acts).toBe(true);
    await press(button);
  }
  messages.mockRestore();
  await playOn();
  await leave();
});

test('the server plays for a player who runs out of time', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  await press('call2');
  expect(shown(`${own}/UserOperationTipView/Master`)).toBe(true);
  await until(isTurn);
  await pass(21.5);
  expect(look().buttons).toEqual(['endTrust']);
  expect(() => touch(look().hand[0]!)).toThrow('takes the touch');

  server.cut();
  await pass(3);
  expect(look().buttons).toEqual(['endTrust']);
  await press('endTrust');
  expect(asked(proto.ReqTrust)).toMatchObject([{ status: 1 }]);
  await until(isTurn);
  touch(look().hand[0]!);
  await playOn();
  await leave();
});

test('a double tap on a button has the effect of a single tap', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  tap(startButton);
  tap(startButton);
  await until(isTurn);
  const bid = point(buttons.call2);
  drag([bid]);
  drag([bid]);
  await until(() => ready('hint'));
  await pass(1.5);
  await press('hint');
  const play = point(buttons.play);
  drag([play]);
  drag([play]);
  await pass(0.1);
  expect(look()).toMatchObject(truth());
  await playOn();
  await leave();
});

test('on a slow connection, a second tap on a button has no effect on the next turn', async () => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  Socket.network.latency = 2000;
  const decisions = () => asked(proto.ReqCallScore).length + asked(proto.ReqDiscard).length;
  const earlier = decisions();
  let turns = 0;
  await start();
  await playOn(async () => {
    turns++;
    if (ready('hint') && !ready('pass')) touch(look().hand[0]!);
    const button = point(buttons[(['call0', 'pass', 'mustPass', 'play'] as const).find(ready)!]);
    drag([button]);
    await pass(0.5);
    drag([button]);
    expect(decisions() - earlier).toBe(turns);
  });
  expect(turns).toBeGreaterThan(3);
  await leave();
  Socket.network.latency = 0;
  await pass(2); // waits for the delayed messages
});

test.each([
  ['{', '0.00元'],
  ['', '0.00元'],
  ['{"code":"0","data":{"video_cash":"1.5","cash":"?","guide_flag":"0"}}', '1.50元', 0],
])('the round ends even if the settlement data is "%s"', async (json, amount, ...guideFlag) => {
  const guide = vi.spyOn(objectMgr.Single(IGuideCtrl), 'runConfig2');
  server.answer(proto.NotSettlement, { json });
  await start();
  await playOn();
  expect(text(`${settlement}/Anim/Node/Results/Win/money`)).toBe(amount);
  expect(guide.mock.calls.map(([flag]) => flag)).toEqual(guideFlag);
  guide.mockRestore();
  await leave();
});

/** Sends a snapshot without bottom cards before each message that contains them. */
function hideBottomCards(): void {
  const transmit = server.transmit.bind(server);
  const messages = vi.spyOn(server, 'transmit').mockImplementation((session, type, fields) => {
    if (type.code === proto.NotDealCard.code || type.code === proto.NotConfirmKing.code) {
      const { table, norvikStartGameData, ...snapshot } = account().table!.snapshot('');
      transmit(session, proto.AckEnterTable, { ...snapshot, table: { ...table, finalCards: undefined } });
    }
    transmit(session, type, fields);
  });
  onTestFinished(() => void messages.mockRestore());
}

test.each([
  [
    'a peek item has revealed the bottom cards early',
    () => Object.assign(server.accounts[0]!, { lookers: 1 }),
  ],
  [
    'the deal contained an empty list of bottom cards',
    () => server.answer(proto.NotDealCard, { finalCards: { cards: [] } }),
  ],
  [
    'the server does not repeat bottom cards that the player knows',
    () => {
      Object.assign(server.accounts[0]!, { lookers: 1 });
      server.answer(proto.NotConfirmKing, { bottomCard: [] });
    },
  ],
  ['the snapshots do not contain them', hideBottomCards],
  [
    'a peek item reveals them, although the snapshots do not contain them',
    () => {
      Object.assign(server.accounts[0]!, { lookers: 1 });
      hideBottomCards();
    },
  ],
])('the landlord gets the bottom cards when %s', async (_, prepare) => {
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  prepare();
  await start();
  await until(isTurn);
  await pass(0.6);
  expect(look()).toMatchObject(truth());
  await press('call2');
  await until(isTurn);
  await pass(1.5);
  expect(look()).toMatchObject(truth());
  await playOn();
  await leave();
});

test('a round continues after messages with missing fields', async () => {
  server.set({ seed: 15, seat: 2, firstBidder: 2 });
  server.answer(proto.NotDealCard, { norvikStartGameData: undefined, leftCard: undefined });
  await start();
  await until(isTurn);
  server.push(proto.NotChairStatus, { type: 4 });
  await pass(0.6);
  expect(look()).toMatchObject(truth());

  const { table, ...more } = server.accounts[0]!.table!.snapshot('');
  const chairs = table!.chairs!.map(({ user, ...chair }) => chair);
  server.push(proto.AckEnterTable, {
    ...more,
    norvikStartGameData: undefined,
    table: { ...table, chairs, activeSeat: -1 },
  });
  await pass(1.1);
  const { seats, buttons } = look();
  expect(seats.map(({ money, acts }) => [money, acts])).toEqual([
    [seats[0]!.money, false],
    ['0', false],
    ['0', false],
  ]);
  expect(buttons).toEqual([]);
  server.cut();
  await playOn();
  await leave();
});

test.each([
  ['does not know of the round yet', 0, false],
  ['was written before the deal, but arrives after it', 300, false],
  ['was written after the deal', 300, true],
])('a round begins once if the description of its table is late, and %s', async (_, delay, isNew) => {
  const begin = vi.spyOn(objectMgr.Single(IGameEvent), 'Start').mockClear();
  const banner = vi.spyOn(objectMgr.Single(IExtractBarrageCtrl), 'onGameStart').mockClear();
  const { transmit } = server;
  const late: (() => void)[] = [];
  let hasBegun = false;
  server.transmit = (session, type, fields) => {
    const send = () => transmit.call(server, session, type, isNew ? account().table!.snapshot('') : fields);
    if (type.code === proto.AckEnterTable.code && !hasBegun) late.push(send);
    else transmit.call(server, session, type, fields);
    if (type.code !== proto.NotStartGame.code) return;
    hasBegun = true;
    for (const step of late.splice(0)) delay ? setTimeout(step, delay) : step();
  };
  onTestFinished(() => void Object.assign(server, { transmit }));
  server.set({ seed: 15, seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  await pass(3);
  expect(look()).toMatchObject(truth());
  expect([begin, banner].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  await playOn();
  await leave();
});
