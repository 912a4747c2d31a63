import { expect, test } from 'vitest';
import { adopt } from '../../tests/habits/habits';
import { tableHabits } from '../../tests/habits/table';
import { settlement, startButton } from '../../tests/nodePaths';
import { loadPage, type Page } from '../../tests/pageReload';
import { SeededRun } from '../../tests/seededRun';

/** Waits for the home panel, and checks that it shows the right balance. */
async function untilHome({ account, leftovers, pass, shown, text, until }: Page): Promise<void> {
  await until(() => shown(startButton), 40);
  await pass(1);
  const balances = ['Home/View/HomeMoneyView/card/cashTxt', 'UI/MoneyView/txt'];
  const cash = account().cash / 100;
  const money = balances.map(path => text(`GameCanvas_used/View/${path}`));
  expect([money, leftovers()]).toEqual([[`${cash}元`, `${cash.toFixed(2)}元`], []]);
}

/** Plays a round whose end the player misses. If the server sends the result, it has to be right. */
async function missEnd(page: Page): Promise<void> {
  const { account, act, isTurn, leave, pass, ready, server, shown, start, until } = page;
  await start();
  await until(isTurn);
  await act();
  await until(() => ready('endTrust'), 30);
  const { cash, table } = account();
  server.set({ speed: 1000 });
  server.offline(true);
  await until(() => table!.isFinished);
  server.set({ speed: 1 });
  server.offline(false);
  await until(() => ready('close') || shown(startButton));
  await pass(4); // the result may come after the home panel
  if (ready('close')) {
    expect(shown(`${settlement}/Anim/Node/Results/Win`)).toBe(account().cash > cash);
    await leave();
  }
  await untilHome(page);
}

/** Plays a round, and reconnects while the result is open and after it, as after a video. */
async function playWithCuts(page: Page): Promise<void> {
  const { isTurn, leave, look, pass, playOn, ready, reconnect, shown, start, truth, until } = page;
  await start();
  await until(() => {
    expect(shown(startButton)).toBe(false);
    return isTurn();
  }, 30);
  await playOn(async () => {
    await pass(1.5); // until all animations have ended
    expect(look()).toMatchObject(truth());
  });
  await reconnect();
  expect(ready('close')).toBe(true);
  await leave();
  await reconnect();
  await untilHome(page);
}

test.each(Object.keys(tableHabits))('rounds can be played on a server with this habit: %s', async habit => {
  const page = await loadPage(false);
  page.server.set({ seed: 15, seat: 0, firstBidder: 0 });
  adopt([habit], tableHabits, page.server, new SeededRun(2));
  await page.enterHall();
  await missEnd(page);
  await playWithCuts(page);
  page.server.set({ search: 1 });
  await playWithCuts(page);
});

test.each(['tables are reused', 'tables are described when the round begins'])(
  'the client does not disturb a server that fills its tables slowly, even if %s',
  async habit => {
    const page = await loadPage(false);
    adopt(['tables fill slowly', habit], tableHabits, page.server, new SeededRun(2));
    await page.enterHall();
    for (const _ of [1, 2]) await playWithCuts(page);
  },
);

test('a player who restarts the game at the end of a lost round reads that they have lost', async () => {
  const page = await loadPage(true);
  const { server, store, loginToken } = page;
  const account = server.newAccount();
  store.set('userId', `${account.user_id}`);
  loginToken.set(account.token);
  server.set({ seed: 2, seat: 1 });
  await page.enterHall();
  await page.start();
  await page.until(page.isTurn);
  const { table } = account;
  server.offline(true);
  await page.until(() => table!.isFinished, 300);
  server.offline(false);
  server.set({ speed: 1000 }); // the result arrives right after the login
  adopt(['missed results follow the login'], tableHabits, server, new SeededRun(2));
  const next = await loadPage(true, page);
  await next.enterHall();
  await next.until(() => next.ready('close'));
  expect(next.shown(`${settlement}/Anim/Node/Results/Loss`)).toBe(true);
  expect(next.shown(startButton)).toBe(false);
  await next.leave();
  await untilHome(next);
});

test('a player who has given up waiting returns when cards are dealt, even at the previous table', async () => {
  const page = await loadPage(false);
  page.server.set({ search: 3 });
  adopt(['tables are reused', 'cards are dealt late'], tableHabits, page.server, new SeededRun(2));
  await page.enterHall();
  await playWithCuts(page);
  await page.start();
  page.server.offline(true);
  await page.pass(40);
  page.server.offline(false);
  page.tap('CanvasTips/AlertView/main/buttons/sureBtnNode');
  await page.until(page.isTurn, 30);
  expect(page.look()).toMatchObject(page.truth());
});
