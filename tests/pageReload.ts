import { vi } from 'vitest';

// Loads the game into the test's own process. Loading it again simulates a reload of the page or a restart of
// the phone.

/** Returns a map that mirrors the data in the page's storage. */
function watchStorage({ store }: typeof import('../src/engine')): ReadonlyMap<string, string> {
  const stored = new Map<string, string>();
  const { set, remove } = store;
  store.set = (key, value) => {
    stored.set(key, value);
    set(key, value);
  };
  store.remove = key => {
    stored.delete(key);
    remove(key);
  };
  return stored;
}

async function importPage(isPhone: boolean) {
  vi.resetModules();
  Reflect.deleteProperty(globalThis, 'androidHost');
  const engine = await import('../src/engine');
  const stored = watchStorage(engine);
  const { phoneClock } = await import('./phoneClock');
  const world = await import('./world');
  const phone = isPhone ? await import('./phone') : undefined;
  const { pointer, targetsAt } = await import('../src/engine/touch');
  const drive = await import('../src/engine/drive');
  const player = await import('./player');
  const { leftovers } = await import('./leftovers');
  const { loginToken } = await import('../src/account/loginToken');
  const { objectMgr } = await import('../src/framework');
  const { IOwnUserModel } = await import('../src/table/seats/interfaces');
  return {
    ...engine,
    ...drive,
    ...world,
    ...player,
    host: phone?.host,
    pointer,
    targetsAt,
    leftovers,
    loginToken,
    ownUser: () => objectMgr.Single(IOwnUserModel),
    phoneClock,
    stored,
  };
}
export type Page = Awaited<ReturnType<typeof importPage>>;

/**
 * Closes the `previous` page and loads a new one. The server, the stored data and the state of the network
 * stay the same.
 */
export async function loadPage(isPhone: boolean, previous?: Page): Promise<Page> {
  const isNetworkDown = previous?.Socket.network.isDown;
  previous?.phoneClock.sleep();
  previous?.Socket.network.loseSignal();
  previous?.server.cut();
  globalThis.gameServer = previous?.server;
  const page = await importPage(isPhone);
  if (isNetworkDown) page.Socket.network.loseSignal();
  for (const [key, value] of previous?.stored ?? []) page.store.set(key, value);
  // The client cannot store the login token without IndexedDB, which Node.js does not have.
  const token = previous?.loginToken.get();
  if (token) page.loginToken.set(token);
  return page;
}
