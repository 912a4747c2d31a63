import { vi } from 'vitest';
import '../src/registration';
import { CanvasRoot, type Prefab, part, prefab, Sprite } from '../src/engine';
import { boot, find, run } from '../src/engine/drive';
import { NetMgr } from '../src/framework';
import { scenes } from '../src/scenes';
import { Game } from '../src/scenes/table';

// Runs the client without a server. The mock function `Send` records the client's requests.

export const Send = vi.fn();
vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send } as never);

/** Advances the simulated clock, and runs the frames and timers that are due. */
export const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));

async function open(all: Record<string, Prefab>, name: string, seconds: number): Promise<void> {
  vi.useFakeTimers({
    toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'],
  });
  await boot(all, name);
  await pass(seconds);
  vi.clearAllMocks();
}

/** Opens the scene with the hall and the table. Waits until it accepts touches although it gets no data. */
export const openHall = () => open(scenes, 'main', 6.1);

const view = { name: 'View', fill: true, children: [Game] };
const table = prefab({ children: [{ name: 'GameCanvas_used', with: [part(CanvasRoot)], children: [view] }] });

/** Opens a scene that contains only the table. The paths of the nodes are the same as in the whole game. */
export const openTable = () => open({ table }, 'table', 0.05);

/** Returns the names of the visible children of the node at `path`. */
export const showing = (path: string) => find(path).children.flatMap(node => (node.shown ? [node.name] : []));

/** Returns the words on the visible images below the node at `path`. */
export const pictured = (path: string) =>
  find(path)
    .getAllBelow(Sprite)
    .map(({ node, picture }) => (node.shown && /^ui\/word\/.*?([^/]+)@/.exec(picture?.path ?? '')?.[1]) || '')
    .filter(words => words);
