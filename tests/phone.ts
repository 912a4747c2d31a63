import { store } from '../src/engine';
import { tap } from '../src/engine/drive';
import { FakeHost } from '../src/host/fakeHost';
import { isInMainScene, open, pass, until } from './world';

// Runs the game in a simulated Android application. Tests have to import this file before the game starts.

export const host = new FakeHost();

const login = 'Canvas/LoginPanel';

/** Opens the page and logs in with WeChat. */
export async function enterByWechat(): Promise<void> {
  store.set('agreePrivaty', 'true');
  await open();
  await logInByWechat();
}

/** Waits for the login panel, and logs in. */
export async function logInByWechat(): Promise<void> {
  await until(`${login}/wxLogin`);
  tap(`${login}/wxLogin`);
  tap(`${login}/LoginPanel2/readAndAgree/Toggle`);
  tap(`${login}/LoginPanel2/loginBtn`);
  await until(isInMainScene);
  await pass(1.1); // until the hall accepts touches
}

/** Waits until the game can play another video, and taps a button that plays one. */
export async function watch(button: string, video: typeof host.script.video = 'watched'): Promise<void> {
  await pass(5);
  host.script.video = video;
  tap(button);
  await pass(1);
}
