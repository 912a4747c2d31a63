/*
 * Drives `StepGuide` through a booted scene: a room with two visible targets and a hidden one,
 * together with the guide's canvas. `play` turns a list of waiting steps into a task and runs it,
 * and `touch` then presses at a node's position, where the mask may catch the press. Steps note
 * their index in `started` when they begin. The checks compare that list, the visibility of the
 * guide's layer and the logged errors.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { pass } from '../../tests/world';
import { Button, CanvasRoot, display, type NodeData, part, prefab, Sprite } from '../engine';
import { boot, drag, find, point, shown, text } from '../engine/drive';
import { targetsAt } from '../engine/touch';
import { GuideCanvas } from '../scenes/guide';
import { GuideCommand } from './commands';
import { StepGuide } from './runner';
import {
  CommandTypeEnum,
  GuideHelpCommandEnum,
  type GuideMainCommand,
  GuideMainCommandEnum,
  type GuideStep,
} from './steps';

const layer = 'GuideCanvas/StepGuide';
const [left, right, hidden] = ['Room/left', 'Room/right', 'Room/hidden'];

const target = (name: string, x: number): NodeData => ({
  name,
  pos: [x, 0],
  size: [200, 100],
  with: [part(Button)],
});
const room = prefab({
  name: 'Room',
  with: [part(CanvasRoot)],
  children: [target('left', -300), target('right', 300), { ...target('hidden', 0), active: false }],
});

const errors = vi.spyOn(console, 'error');
vi.spyOn(console, 'warn').mockReturnValue();
let runner: StepGuide;
/** Indexes of the steps that have started. */
let started: number[] = [];

beforeEach(async () => {
  started = [];
  // Resetting also removes the silent implementation, so it is put back before each test.
  errors.mockReset().mockReturnValue();
  await boot({ room: prefab({ children: [room, GuideCanvas] }) }, 'room');
  await pass(6.1); // touches are blocked while the player's data are missing
  runner = find(layer).get(StepGuide)!;
});

/**
 * Runs a guide with the steps in `waits`, each of which waits for a touch. Adds a first step that shows the
 * guide and a last step that hides it.
 */
async function play(waits: Partial<GuideMainCommand>[], help: Partial<GuideStep> = {}): Promise<void> {
  const wait = {
    cmd: GuideMainCommandEnum.LOCATOR,
    cmdType: CommandTypeEnum.CONSTRAINT,
    outSize: { width: 200, height: 100 },
  };
  // The start command takes index 0, so the first entry of `waits` is step 1, and `toStep` has to
  // count it too. With two entries, the closing command is step 3.
  const commands: GuideMainCommand[] = [
    { cmd: GuideMainCommandEnum.START },
    ...waits.map(more => ({ ...wait, ...more })),
    { cmd: GuideMainCommandEnum.COMPLEAT },
  ];
  runner.setTask({
    steps: commands.map((command, i) => ({
      desc: `${i}`,
      mainCommand: { ...command, onStepStart: () => started.push(i) },
      ...(i === 1 && help),
    })),
  });
  runner.run();
  await pass(0.05);
}

/** Touches the screen at the position of a node, even if something covers the node. */
async function touch(path: string): Promise<void> {
  drag([point(path)]);
  await pass(0.05);
}

const optional = { cmdType: CommandTypeEnum.NO_CONSTRAINT, args: [left] };

// The columns are the steps, the nodes touched, the indexes expected in `started`, whether the
// guide is still visible, and what the error names. With `toStep` 3, a touch outside gives 0, 1, 3
// and skips the step for the right target. With 9, `setStep` refuses the index, so the runner
// simply moves on from 1 to 2.
test.each<[string, Partial<GuideMainCommand>[], string[], number[], boolean, unknown[]?]>([
  ['only a touch on the target ends the step', [{ args: [left] }], [right, left, left], [0, 1, 2], false],
  [
    'a touch on the last of two targets ends the step',
    [{ args: [left, right] }, {}],
    [right],
    [0, 1, 2, 3],
    false,
  ],
  ['a missing target is reported', [{ args: [left, 'Room/none'] }], [], [0, 1], true, ['Room/none']],
  ['a step with a hidden target is skipped', [{ args: [hidden] }], [], [0, 1, 2], false],
  [
    'a touch on an optional target starts the next step',
    [{ ...optional, toStep: 3 }, { args: [right] }],
    [left],
    [0, 1, 2],
    true,
  ],
  [
    'a touch outside an optional target leads to the step in `toStep`',
    [{ ...optional, toStep: 3 }, { args: [right] }],
    [right],
    [0, 1, 3],
    false,
  ],
  [
    'a touch outside an optional target can restart the same step',
    [{ ...optional, toStep: 1 }],
    [right, right],
    [0, 1, 1, 1],
    true,
  ],
  [
    'the next step starts if the step in `toStep` does not exist',
    [{ ...optional, toStep: 9 }],
    [right],
    [0, 1, 2],
    false,
    [9],
  ],
  [
    'a touch outside an optional target has no effect without `toStep`',
    [optional],
    [right, right],
    [0, 1],
    true,
    [],
  ],
])('%s', async (_, steps, touches, expected, isShown, named) => {
  await play(steps);
  for (const path of touches) await touch(path);
  expect([started, shown(layer)]).toEqual([expected, isShown]);
  // Only the arguments after the message are compared. A row without a last column expects no
  // error; one with an empty list expects a single error that has a message alone.
  expect(errors.mock.calls.map(([, ...about]) => about)).toEqual(named ? [named] : []);
});

test('the mask blocks all touches around its target', async () => {
  await play([{ args: [left] }]);
  const { x, y } = point(left);
  const isOpen = (dx: number, dy: number) => !targetsAt({ x: x + dx, y: y + dy })[0]?.path.startsWith(layer);
  const around = [0, 99, 101, -99, -101, 300].flatMap(dx =>
    [0, 49, 51, -49, -51, 700].map(dy => [dx, dy] as const),
  );
  // The hole is 200 by 100 around the target's centre, so offsets of 99 and 49 lie inside, while
  // 101 or 51 lie outside.
  expect(around.filter(([dx, dy]) => isOpen(dx, dy))).toEqual(
    around.filter(([dx, dy]) => Math.abs(dx) < 100 && Math.abs(dy) < 50),
  );
});

test('the highlight of one guide does not reappear when the next guide starts', async () => {
  await play([{ args: [left] }]);
  await touch(left);
  runner.setTask({ steps: [{ desc: '', mainCommand: { cmd: GuideMainCommandEnum.START } }] });
  runner.run();
  expect(shown(layer)).toBe(true);
  // The second guide has no target and no time passes after `run`, so the mask is still as the end
  // of the first guide left it.
  expect(find(`${layer}/HollowOut/BlackHole`).children.filter(piece => piece.opacity > 0)).toEqual([]);
});

test('the guide still points at its target after the screen height has changed', async () => {
  const { FINGER, SHOW_SPRITE } = GuideHelpCommandEnum;
  const places = () => ['HollowOut/BlackHole', 'finger', 'spriteTip'].map(name => point(`${layer}/${name}`));
  await play([{ args: [left] }], {
    helpCommand: [
      { cmd: FINGER, args: [left] },
      { cmd: SHOW_SPRITE, args: [left, ''] },
    ],
  });
  for (const height of [2400, 1920]) {
    // The height of the screen changes while the guide's finger is still moving.
    display.visible = { ...display.visible, height };
    await pass(1);
    // No offset is given, so the hole, the finger and the image must all lie exactly on the
    // target.
    expect(places()).toEqual([left, left, left].map(target => point(target)));
  }
  await touch(left);
  expect(shown(layer)).toBe(false);
});

test('hints appear after a delay and disappear at the end of the step', async () => {
  const { FINGER, TEXT, SHOW_SPRITE } = GuideHelpCommandEnum;
  const help = {
    delateTime: 1,
    helpCommand: [
      { cmd: FINGER, args: [left], offsetPosition: { x: 50, y: 0 } },
      { cmd: TEXT, args: ['这里'] },
      { cmd: SHOW_SPRITE, args: [right, 'guide/spriteFrame/startGameTips_0'] },
    ],
  };
  const hints = () => [
    find(`${layer}/finger`).active,
    text(`${layer}/text`),
    find(`${layer}/spriteTip`).active,
  ];
  await play([{ args: [left] }, { args: [right] }], help);
  expect(hints()).toEqual([false, '', false]);
  await pass(2);
  expect(hints()).toEqual([true, '这里', true]);
  // The left target is at x 240, and the offset of 50 puts the finger at 290.
  expect(find(`${layer}/finger`).worldPosition).toEqual({ x: 290, y: 960 });
  expect(find(`${layer}/spriteTip`).worldPosition).toEqual(find(right).worldPosition);
  expect(find(`${layer}/spriteTip/Sprite`).get(Sprite)?.picture?.path).toMatch(/startGameTips_0/);

  await play([{ args: [left] }, { args: [right] }], help);
  // The step ends before its delay of one second is over, so its pending hints must be dropped:
  // two more seconds bring none.
  GuideCommand.forceCompletionTouchCB();
  await pass(2);
  expect([hints(), started]).toEqual([
    [false, '', false],
    [0, 1, 0, 1, 2],
  ]);
  await play([{ args: [left] }]);
  await touch(right);
  expect(started).toEqual([0, 1, 0, 1, 2, 0, 1]);
  // Hiding the target of a running step ends that step, so the player is not left in front of a
  // mask with nothing to touch.
  find(left).active = false;
  await pass(0.1);
  expect(shown(layer)).toBe(false);
  // No step is waiting now, and the call must still not throw.
  GuideCommand.forceCompletionTouchCB();
});
