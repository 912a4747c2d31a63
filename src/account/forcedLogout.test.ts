/*
 * Tests a forced logout in the hall, during a round, during a video and while the hall loads. The
 * first three tests share one logged-in player and run in order, each continuing from the state
 * the previous one left; the last opens a page with its own server. Kick messages counted on the
 * second phone reveal whether the first has logged in again.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { dialog, openPage } from '../../tests/loginPage';
import { prize, settlement } from '../../tests/nodePaths';
import { enterByWechat, host } from '../../tests/phone';
import { isTurn, look, playOn, start, truth } from '../../tests/player';
import { ProtocolPlayer } from '../../tests/protocolPlayer';
import { account, pass, server, until } from '../../tests/world';
import { app } from '../engine';
import { shown, tap, text } from '../engine/drive';
import { proto } from '../protocol';

vi.spyOn(console, 'warn').mockImplementation(() => {});

beforeAll(enterByWechat);

const confirm = `${dialog}/buttons/sureBtnNode`;

/**
 * Logs the player in on another phone for some seconds, and closes the connection of the first one. The first
 * phone must not log in again until the player taps the button of the dialog.
 */
async function useAnotherPhone(seconds: number): Promise<void> {
  const { session } = account();
  const other = new ProtocolPlayer(server);
  other.login(account());
  session?.socket.drop();
  await pass(seconds);
  app.hide();
  app.show();
  await pass(1);
  // A login by the first phone would kick the other one, so the empty list proves that it stayed
  // out even when the app came back to the foreground.
  expect([text(`${dialog}/contentSrc`), other.all(proto.NotKick)]).toEqual(['账号已在别处登录', []]);
  tap(confirm);
  await pass(2);
  expect([shown(dialog), other.all(proto.NotKick).length]).toEqual([false, 1]);
}

test('a player who was logged out in the hall can start a round after logging in again', async () => {
  await useAnotherPhone(65); // longer than the heartbeat waits for a reply
  await start();
  await until(isTurn);
});

test('a player who was logged out during a round returns to the table', async () => {
  await useAnotherPhone(5);
  await until(isTurn);
  expect(look()).toMatchObject(truth());
});

test('a player who was logged out during a video receives the reward after logging in again', async () => {
  await playOn();
  host.script.lasts = 10;
  const outcome = shown(`${settlement}/Anim/Node/Results/Win`) ? 'Win' : 'Loss';
  tap(`${settlement}/Anim/Node/Results/${outcome}/videoBtn`);
  // The video hides the app, so the logout strikes only once it is playing.
  await until(() => app.hidden);
  await useAnotherPhone(15);
  await until(prize);
});

test('a player who was logged out while the hall was loading enters the hall', async () => {
  const { agree, halls, pass, server, shown, slowPictures, stage, tap, text, until } = await openPage();
  slowPictures();
  await agree();
  await until('Canvas/Loading');
  // The empty reason makes KickDealer fall back to its own text, which is expected below.
  server.answer(proto.NotKick, { reason: '' });
  const other = new ProtocolPlayer(server);
  other.login(server.accounts[0]);
  // Longer than the 15 seconds of IMAGE_TIMEOUT, so the dialog must outlast the image wait.
  await pass(30);
  expect(text(`${dialog}/contentSrc`)).toBe('您的账号已下线，请重新登录');
  tap(confirm);
  await pass(2);
  expect([stage.sceneName, halls(), shown(dialog)]).toEqual(['main', 1, false]);
  expect(other.all(proto.NotKick)).toHaveLength(1);
});
