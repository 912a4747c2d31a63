import { vi } from 'vitest';
import { type Core, createCore } from '../server/core';
import { memorySocketFor } from './memorySocket';
import '../src/registration';
import { settings, ToStr } from '../src/connection';
import { stage, store } from '../src/engine';
import { boot, run } from '../src/engine/drive';
import { scenes } from '../src/scenes';

// The whole game and its server in one process. Their common clock only advances in `pass` and `until`.

declare global {
  /** After a reload, the page connects to this server instead of a new one. */
  var gameServer: Core | undefined;
}

if (!globalThis.gameServer)
  vi.useFakeTimers({
    toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'],
  });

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

/** The requests of this type that the server has received. */
export function asked<M extends object>(type: { new (): M; readonly code: number }): M[] {
  return server.frames.flatMap(({ code, message }) =>
    code === type.code ? [Object.assign(new type(), message)] : [],
  );
}

/** Like `asked`, but with decoded strings. */
export const sent = (type: Parameters<typeof asked>[0]) =>
  asked(type).map(message =>
    Object.fromEntries(
      Object.entries(message).map(([name, value]) => [
        name,
        value instanceof Uint8Array ? ToStr(value) : value,
      ]),
    ),
  );

/** The server's data about the player. */
export const account = () => server.accounts[0]!;

/** Advances the clock. Frames, timers and the server run in step. */
export function pass(seconds: number): Promise<void> {
  return run(seconds, ms => vi.advanceTimersByTime(ms));
}

/**
 * Advances the clock until a node is shown or a condition is met, and fails after `timeout` seconds. The error
 * names the node or the function, and points to the line that contains the condition.
 */
export const until = vi.defineHelper(
  async (condition: string | (() => unknown), timeout = 20): Promise<void> => {
    const isMet = typeof condition === 'string' ? () => stage.find(condition)?.shown : condition;
    const awaited =
      typeof condition === 'string' ? condition : condition.name || 'the condition in this line';
    for (let left = timeout; !isMet(); left -= 0.05) {
      if (left <= 0) throw new Error(`waited ${timeout} s for ${awaited}`);
      await pass(0.05);
    }
  },
);

/** Whether the scene with the hall and the table is open. */
export const isInMainScene = () => stage.sceneName === 'main';

/** Opens the page. To open a second page, call `vi.resetModules` and import this module again. */
export async function open(all = scenes): Promise<void> {
  await boot(all, 'hotupdate');
}

/** Opens the page as a player who has accepted the terms, and waits for the hall. */
export async function enterHall(all = scenes): Promise<void> {
  store.set('agreePrivaty', 'true');
  await open(all);
  await until(isInMainScene);
  await pass(1.1); // until the hall accepts touches
}

/** Cuts the connection. The client logs in again and the hall updates its data. */
export async function reconnect(): Promise<void> {
  server.cut();
  await pass(3);
}
