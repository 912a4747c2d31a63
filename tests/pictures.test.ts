import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { deck } from '../server/cards';
import { start } from '../server/main';
import type { ClipPlayer, SceneNode } from '../src/engine';
import { proto } from '../src/protocol';
import { openBrowser, openPage, waitForNode } from './browser';
import { buttons, home, startButton } from './nodePaths';
import { cardName } from './serverCards';
import { checkPicture } from './storedPictures';

/** Stops the game, which from then on only advances in `pass`, and restarts the endless animations. */
const stop = (page: Page) =>
  page.evaluate(async home => {
    const { requestAnimationFrame } = window;
    Object.assign(window, { requestAnimationFrame: () => 0, setInterval: () => 0 });
    await new Promise(requestAnimationFrame); // the game has already requested one more frame
    const restart = ({ components, children }: SceneNode) => {
      for (const part of components)
        if ('clips' in part) (part as ClipPlayer).play(Object.keys((part as ClipPlayer).clips)[0]!);
      children.forEach(restart);
    };
    restart(window.engineDrive.find(home));
  }, home);

/** Advances the game by three seconds, so that windows have opened and cards have arrived. */
const pass = (page: Page) =>
  page.evaluate(() => {
    for (let i = 0; i < 12; i++) window.engineDrive.frame(0.25);
  });

async function tap(page: Page, path: string): Promise<void> {
  await page.evaluate(path => window.engineDrive.tap(path), path);
  await pass(page);
}

const cards = (names: string) => names.split(' ').map(name => deck.find(card => cardName(card) === name)!);

/** The player's turn, against a landlord who has played a pair. `origin` is the address of the game. */
function ownTurn(origin: string) {
  const other = (seatNo: number, position: string, count: number) => ({
    seatNo,
    user: { position, avatar: `${origin}/avatar/${seatNo}`, goldCoin: 12340 * seatNo, extractAmount: 30 },
    cards: Array<number>(count).fill(0),
  });
  return {
    seatNo: 0,
    table: {
      tableId: 'T1',
      roundId: '1',
      baseScore: 2,
      gamePhase: proto.GamePhase.Playing,
      chairs: [
        { seatNo: 0, cards: cards('b s 2♣ A♦ K♥ K♠ Q♣ J♦ T♥ 9♠ 8♣ 7♦ 6♥ 5♠ 5♣ 4♦ 3♥') },
        other(1, '清风徐来', 17),
        { ...other(2, '老茶客', 18), king: 1, discard: cards('7♥ 7♣') },
      ],
      activeSeat: 0,
      remainingTime: 15,
      finalCards: { cards: cards('T♦ 8♥ 3♣') },
      leftCard: {
        point: [3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17],
        count: [3, 3, 2, 3, 1, 3, 3, 3, 3, 3, 2, 3, 3, 0, 0],
      },
    },
    norvikStartGameData: { card_recorder_num: 2, watch_hand_num: 1 },
  };
}

test('the home panel, the settings and the table look like the stored pictures', async () => {
  const server = await start({ port: 0, drive: true });
  const browser = await openBrowser();
  const address = `http://127.0.0.1:${server.port}`;
  server.core.answer(proto.AckExtractNotice, 'drop'); // a banner about a random withdrawal
  const { page } = await openPage(browser, address, 1920, async page => {
    await page.addInitScript(() => {
      // Sound effects and marquees stay off. Marquees are random, and if all switches were on, the picture would
      // not reveal that two of them have been swapped.
      for (const key of ['isUseringDefaultConfig', 'agreePrivaty', 'isPlayMiusc', 'isVibrator'])
        localStorage.setItem(key, 'true');
    });
  });
  await waitForNode(page, startButton);
  await stop(page);
  await pass(page);
  await checkPicture(page, 'home');

  await tap(page, 'GameCanvas_used/View/UI/SettingBtn');
  await checkPicture(page, 'settings');
  await tap(page, 'HallCanvas-used/SetingPopUp/PopUpView/View/Anim/Node/Settings/okNode');

  server.core.push(proto.AckEnterTable, ownTurn(address));
  await waitForNode(page, buttons.hint);
  await pass(page);
  await tap(page, buttons.hint);
  await checkPicture(page, 'table');
  await browser.close();
  await server.stop();
});
