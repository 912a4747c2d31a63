import { vi } from 'vitest';
import { createCore } from '../server/core';
import { memorySocketFor } from '../server/memorySocket';
import '../src/registration';
import { settings } from '../src/connection';
import { stage, store } from '../src/engine';
import { boot, run } from '../src/engine/drive';
import { scenes } from '../src/scenes';

// For tests: the whole game and its server in one process, on one clock that stands still between the calls.

vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });

export const server = createCore();

vi.stubGlobal('WebSocket', memorySocketFor(server));
settings.servers = [{ ip: 'ws://server', port: 86 }];

/** Lets frames, timers and the server run on together. */
export function pass(seconds: number): Promise<void> {
  return run(seconds, ms => vi.advanceTimersByTime(ms));
}

/** Lets time pass until something has happened; fails if it does not. */
export async function until(happened: () => unknown, most = 20): Promise<void> {
  for (let left = most; !happened(); left -= 0.05) {
    if (left <= 0) throw new Error(`${most} s went by without: ${happened}`);
    await pass(0.05);
  }
}

/** The page has just been opened. Once per file, as for the real game; `vi.resetModules` makes a new page. */
export async function open(all = scenes): Promise<void> {
  await boot(all, 'hotupdate');
}

/** A player who has agreed to the terms stands in the hall, which knows him. */
export async function enterHall(all = scenes): Promise<void> {
  store.set('agreePrivaty', 'true');
  await open(all);
  await until(() => stage.sceneName === 'main');
  await pass(0.5);
}
