import { vi } from 'vitest';

// A page in the process of the test that can be loaded again, as after a reload or a restart of the phone.

async function importPage(isPhone: boolean) {
  vi.resetModules();
  Reflect.deleteProperty(globalThis, 'androidHost');
  const world = await import('./world');
  const phone = isPhone ? await import('./phone') : undefined;
  const engine = await import('../src/engine');
  const { targetsAt } = await import('../src/engine/touch');
  const drive = await import('../src/engine/drive');
  const player = await import('./player');
  const { loginToken } = await import('../src/account/loginToken');
  return { ...engine, ...drive, ...world, ...player, host: phone?.host, targetsAt, loginToken };
}
export type Page = Awaited<ReturnType<typeof importPage>>;

/** Loads a new page. It continues with the server, the login and the network state of the `previous` one. */
export async function loadPage(isPhone: boolean, previous?: Page): Promise<Page> {
  const isNetworkDown = previous?.Socket.network.isDown;
  previous?.Socket.network.loseSignal(); // disconnects what still runs of that page
  previous?.server.cut();
  globalThis.gameServer = previous?.server;
  const page = await importPage(isPhone);
  if (isNetworkDown) page.Socket.network.loseSignal();
  page.store.set('agreePrivaty', 'true');
  const userId = previous?.store.get('userId');
  const token = previous?.loginToken.get();
  if (userId && token) {
    page.store.set('userId', userId);
    page.loginToken.set(token);
  }
  return page;
}
