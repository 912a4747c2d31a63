import { vi } from 'vitest';
import { type Core, createCore } from '../server/core';
import { memorySocketFor } from './memorySocket';
import '../src/registration';
import { settings, ToStr } from '../src/connection';
import { stage, store } from '../src/engine';
import { boot, run } from '../src/engine/drive';
import { scenes } from '../src/scenes';

// The whole game and its server in one process, on one clock that stands still between the calls.

declare global {
  /** A test puts its server here to open its page again: server and clock go on. */
  var gameServer: Core | undefined;
}

if (!globalThis.gameServer)
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });

export const server = globalThis.gameServer ?? createCore();
export const Socket = memorySocketFor(server);

vi.stubGlobal('WebSocket', Socket);
settings.servers = [{ ip: 'ws://server', port: 86 }];
settings.logUrl = 'http://server/log/record';

const { fetch } = globalThis;
vi.stubGlobal('fetch', async (url: string, options?: { body: string }) => {
  if (url !== settings.logUrl || !options) return fetch(url, options);
  server.report(JSON.parse(options.body));
  return new Response();
});

/** The requests of a kind that the server has heard. */
export function asked<M extends object>(type: { new (): M; readonly code: number }): M[] {
  return server.frames.flatMap(({ code, message }) =>
    code === type.code ? [Object.assign(new type(), message)] : [],
  );
}

/** The same with readable texts. */
export const sent = (type: Parameters<typeof asked>[0]) =>
  asked(type).map(message =>
    Object.fromEntries(
      Object.entries(message).map(([name, value]) => [
        name,
        value instanceof Uint8Array ? ToStr(value) : value,
      ]),
    ),
  );

/** What the server knows of the player. */
export const account = () => server.accounts[0]!;

/** Lets frames, timers and the server run on together. */
export function pass(seconds: number): Promise<void> {
  return run(seconds, ms => vi.advanceTimersByTime(ms));
}

/** Lets time pass until a node shows or something else holds; fails when that takes too long. */
export async function until(what: string | (() => unknown), most = 20): Promise<void> {
  const holds = typeof what === 'string' ? () => stage.find(what)?.shown : what;
  for (let left = most; !holds(); left -= 0.05) {
    if (left <= 0) throw new Error(`${most} s went by without ${what}`);
    await pass(0.05);
  }
}

/** The page has just been opened. Once in a file; after `vi.resetModules` this module is a new page. */
export async function open(all = scenes): Promise<void> {
  await boot(all, 'hotupdate');
}

/** A player who has agreed to the terms stands in the hall, which knows him. */
export async function enterHall(all = scenes): Promise<void> {
  store.set('agreePrivaty', 'true');
  await open(all);
  await until(() => stage.sceneName === 'main');
  await pass(1.1); // touches count from now on
}

/** The line is cut, and the player logs in again: the hall asks about him anew. */
export async function comeBack(): Promise<void> {
  server.cut();
  await pass(3);
}
