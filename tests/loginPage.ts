import { vi } from 'vitest';
import './world'; // compiles the game now, so that the first test does not time out
import type { Picture } from '../src/engine';

// Opens the game for tests of the login. The hall is almost empty, so that it loads quickly.

export const consent = 'Canvas/privacyPanel/frame';
export const overlay = 'CanvasTips/DisconnectLoading/View';
export const dialog = 'CanvasTips/AlertView/main';
export const loginButton = 'Canvas/LoginPanel/wxLogin';
export const loginPanel = 'Canvas/LoginPanel/LoginPanel2';
export const identityForm = 'Canvas/AuthPopUp/PopUpView/View/Anim/Node/authView';

/**
 * Opens the game with a new server. Reloads all modules, so that no state is left over from earlier tests. With
 * `isPhone`, the game runs in a simulated Android application.
 */
export async function openPage(isPhone = false) {
  vi.resetModules();
  const world = await import('./world');
  const drive = await import('../src/engine/drive');
  const engine = await import('../src/engine');
  const { server, until } = world;
  const { scenes } = await import('../src/scenes');
  const { DelayExcuter } = await import('../src/connection');
  const { FakeHost } = await import('../src/host/fakeHost');
  const { loginToken } = await import('../src/account/loginToken');
  const host = isPhone ? new FakeHost() : undefined;
  const load = vi.spyOn(engine.stage, 'load');
  const { part, prefab, picture, Sprite } = engine;
  const hall = { with: [part(DelayExcuter), part(Sprite, { picture: picture('ui/table') })] };
  await world.open({ ...scenes, main: prefab({ children: [hall] }) });
  return {
    ...engine,
    ...drive,
    ...world,
    host,
    /** Returns how many times the hall has been loaded. */
    halls: () => load.mock.calls.filter(([name]) => name === 'main').length,
    slowPictures() {
      vi.spyOn(engine.Picture.prototype, 'load').mockImplementation(function (this: Picture) {
        return new Promise(done => setTimeout(() => done(this), 2000));
      });
    },
    async agree() {
      await until(consent);
      drive.tap(`${consent}/selectNode`);
      drive.tap(`${consent}/agreeNode`);
    },
    /** Creates an account, and stores its login on the phone. */
    storeLogin() {
      const account = server.newAccount();
      engine.store.set('userId', `${account.user_id}`);
      loginToken.set(account.token);
    },
    inHall: () => until(() => engine.stage.sceneName === 'main' && server.accounts.some(a => a.session)),
  };
}

/** Opens the game with a simulated Android application, agrees to the terms and opens the login panel. */
export async function openPhone() {
  const page = await openPage(true);
  const { agree, until, tap } = page;
  await agree();
  await until(loginButton);
  tap(loginButton);
  return page;
}
