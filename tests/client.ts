import { vi } from 'vitest';
import '../src/registration';
import { CanvasRoot, type Prefab, part, prefab } from '../src/engine';
import { boot, find, run } from '../src/engine/drive';
import { NetMgr } from '../src/framework';
import { scenes } from '../src/scenes';
import { Game } from '../src/scenes/table';

// The client without a server: what it would send is noted, and nothing comes that a test does not tell.

export const Send = vi.fn();
vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send } as never);

/** Frames and timers run on together. */
export const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));

async function open(all: Record<string, Prefab>, name: string, seconds: number): Promise<void> {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  await boot(all, name);
  await pass(seconds);
  vi.clearAllMocks();
}

/** The hall, with the table in it, as on the way in; touches count from now on. */
export const openHall = () => open(scenes, 'main', 1.1);

const view = { name: 'View', fill: true, children: [Game] };
const table = prefab({ children: [{ name: 'GameCanvas_used', with: [part(CanvasRoot)], children: [view] }] });

/** Only the table, which stands where it does in the hall. */
export const openTable = () => open({ table }, 'table', 0.05);

/** The names of the children that show. */
export const showing = (path: string) => find(path).children.flatMap(node => (node.shown ? [node.name] : []));
