import { stage, store } from '../src/engine';
import { tap } from '../src/engine/drive';
import { FakeHost } from '../src/host/fakeHost';
import { open, pass, until } from './world';

// The game in its Android application. Loaded before the game starts, it takes the place of the browser.

export const host = new FakeHost();

const login = 'Canvas/LoginPanel';

/** A player whom WeChat has named stands in the hall, which knows him. */
export async function enterByWechat(): Promise<void> {
  store.set('agreePrivaty', 'true');
  await open();
  await until(`${login}/wxLogin`);
  tap(`${login}/wxLogin`);
  tap(`${login}/LoginPanel2/readAndAgree/Toggle`);
  tap(`${login}/LoginPanel2/loginBtn`);
  await until(() => stage.sceneName === 'main');
  await pass(1.1); // touches count from now on
}

/** Touches a button that shows a video, which ends like this. Within five seconds of another one it would not play. */
export async function watch(button: string, video: typeof host.script.video = 'watched'): Promise<void> {
  await pass(5);
  host.script.video = video;
  tap(button);
  await pass(1);
}
