import { vi } from 'vitest';

// A page in the process of the test that can be opened again, as after a reload or a restart of the phone.

async function loadPage(isPhone: boolean) {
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
export type Page = Awaited<ReturnType<typeof loadPage>>;

/** `last` is the same page before it was opened again: server and storage are as it left them. */
export async function openPage(isPhone: boolean, last?: Page): Promise<Page> {
  const isInTunnel = last?.Socket.line.isDead;
  last?.Socket.line.enterTunnel(); // what is left of it hears and says nothing
  last?.server.cut();
  globalThis.gameServer = last?.server;
  const page = await loadPage(isPhone);
  if (isInTunnel) page.Socket.line.enterTunnel();
  page.store.set('agreePrivaty', 'true');
  const userId = last?.store.get('userId');
  const token = last?.loginToken.get();
  if (userId && token) {
    page.store.set('userId', userId);
    page.loginToken.set(token);
  }
  return page;
}
