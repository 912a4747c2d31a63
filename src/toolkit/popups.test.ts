/*
 * Drives the pop-up queue with fake timers and compares the order and time of openings and
 * closings with a log. `LoggedPopBus` writes the log in `SetActiveImmediately`, because queued and
 * immediate changes both end up there. The table test describes each case as steps, with a time in
 * seconds and the actions to run then. The other tests cover callbacks, taps on the close buttons
 * and a scene change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Button, part, prefab, ref, stage } from '../engine';
import { boot, frame, run, tap } from '../engine/drive';
import { objectMgr } from '../framework';
import {
  ActivableView,
  APopupView,
  IPopUpBus,
  PopupCloseBtn,
  PopupCloseImdBtn,
  type PopupType,
  QueuedPopBus,
} from '.';

class A extends APopupView {
  getType() {
    return A;
  }
}
class B extends APopupView {
  getType() {
    return B;
  }
}
class C extends APopupView {
  getType() {
    return C;
  }
}
/**
 * No node in the scene has this component, so `GetPopup` finds nothing for this type.
 */
class Absent extends A {}

/** Logs each time a pop-up opens or closes. */
class LoggedPopBus extends QueuedPopBus {
  static log: string[] = [];

  SetActiveImmediately(type: PopupType, active: boolean): void {
    // Logged before the call to `super`, so that changes made by `onOpen` or `onClose` callbacks
    // come later in the log. The time is rounded to hundredths of a second: 2504 ms becomes 2.5.
    LoggedPopBus.log.push(`${Math.round(Date.now() / 10) / 100} ${active ? '+' : '-'}${type.name}`);
    super.SetActiveImmediately(type, active);
  }
}

/**
 * The pop-ups are placed 200 apart and their buttons are 80 wide, so buttons of different pop-ups
 * do not overlap.
 */
const popup = (kind: typeof A | typeof B | typeof C, x: number) => ({
  name: kind.name,
  pos: [x, 0] as const,
  with: [
    part(ActivableView, { viewNode: ref(`Canvas/${kind.name}/View`) }),
    part(PopupCloseBtn, { cloneBtn: ref(`Canvas/${kind.name}/View/Close`, Button), delayOpenNext: 1 }),
    part(PopupCloseImdBtn, { cloneBtns: [ref(`Canvas/${kind.name}/View/Leave`, Button)] }),
    part(kind),
  ],
  children: [
    {
      name: 'View',
      active: false,
      children: [
        { name: 'Close', size: [80, 80] as const, with: [part(Button)] },
        { name: 'Leave', pos: [0, 100] as const, size: [80, 80] as const, with: [part(Button)] },
      ],
    },
  ],
});
const scene = prefab({
  children: [{ name: 'Canvas', pos: [540, 960], children: [popup(A, -200), popup(B, 0), popup(C, 200)] }],
});

const bus = () => objectMgr.Single(IPopUpBus);
/**
 * These helpers return functions, so the table can be built before a scene exists. The bus is
 * looked up when the step runs.
 */
const open = (type: PopupType, delay?: number) => () => bus().SetActive(type, true, delay);
const close = (type: PopupType, delay?: number) => () => bus().SetActive(type, false, delay);
const now = (type: PopupType, active: boolean) => () => bus().SetActiveImmediately(type, active);

beforeEach(async () => {
  vi.useFakeTimers({ now: 0 });
  objectMgr.BindInterfaceImpl(IPopUpBus, LoggedPopBus);
  await boot({ first: scene, second: scene }, 'first');
  // Steps and log entries count from 0, whatever time `boot` took. The log is static, so it also
  // has to be emptied for each test.
  vi.setSystemTime(0);
  LoggedPopBus.log = [];
});
afterEach(() => {
  vi.useRealTimers();
});

type Step = [at: number, ...what: (() => void)[]];

// In the first case, A closes at 1 with a delay of 1, so the queue advances at 2. B adds its own
// delay of 0.5 and opens at 2.5. C has no delay and opens as soon as B closes at 4.
test.each<[string, Step[], string[]]>([
  [
    'queued pop-ups open one after another',
    [
      [0, open(A), open(B, 0.5), open(C)],
      [1, close(A, 1)],
      [4, close(B)],
    ],
    ['0 +A', '1 -A', '2.5 +B', '4 -B', '4 +C'],
  ],
  [
    'a new pop-up does not wait for a pop-up that came from the queue',
    [
      [0, open(A), open(B)],
      [1, close(A)],
      [2, open(C)],
    ],
    ['0 +A', '1 -A', '1 +B', '2 +C'],
  ],
  [
    'a pop-up that is requested twice opens again after it has been closed',
    [
      [0, open(A), open(A)],
      [1, close(A)],
    ],
    ['0 +A', '1 -A', '1 +A'],
  ],
  [
    'closing a pop-up with `SetActiveImmediately` does not open the next one in the queue',
    [
      [0, open(A), open(B)],
      [1, now(A, false)],
      [2, now(C, true)],
      [3, close(C)],
    ],
    ['0 +A', '1 -A', '2 +C', '3 -C', '3 +B'],
  ],
  [
    'the queue does not advance when a pop-up on top of the current one closes',
    [
      [0, open(A), open(B)],
      [1, now(C, true)],
      [2, close(C)],
      [3, close(A)],
    ],
    ['0 +A', '1 +C', '2 -C', '3 -A', '3 +B'],
  ],
  ['closing a pop-up does not cancel its delayed opening', [[0, open(A, 1), close(A)]], ['0 -A', '1 +A']],
  [
    'closing a pop-up that does not exist opens the next one in the queue',
    [
      [0, open(Absent), open(A), open(B)],
      [1, close(Absent)],
    ],
    ['0 +A', '1 -Absent', '1 +B'],
  ],
])('%s', async (_, steps, log) => {
  for (const [at, ...actions] of steps) {
    // Step times are absolute, so the clock moves by the difference. Timers that fall due on the
    // way run before the actions of this step.
    vi.advanceTimersByTime(at * 1000 - Date.now());
    for (const action of actions) action();
  }
  // Gives delayed openings time to reach the log, including ones that should not happen.
  vi.advanceTimersByTime(5000);
  expect(LoggedPopBus.log).toEqual(log);
});

test('the queue keeps its order when callbacks open and close pop-ups', () => {
  // `onClose` runs while A still blocks the queue, so C lines up behind B. B then closes itself
  // from `onOpen`, and the delay of 0.5 moves C to 1.5.
  bus().GetPopup(A)!.onClose.Add(open(C));
  bus().GetPopup(B)!.onOpen.Add(close(B, 0.5));
  open(A)();
  open(B)();
  vi.advanceTimersByTime(1000);
  close(A)();
  vi.advanceTimersByTime(1000);
  expect(LoggedPopBus.log).toEqual(['0 +A', '1 -A', '1 +B', '1 -B', '1.5 +C']);
});

test('after a pop-up closes, there is a pause before the next one opens', async () => {
  const advance = (ms: number) => void vi.advanceTimersByTime(ms);
  open(A)();
  open(B)();
  await run(0.1, advance);
  // This button passes its `delayOpenNext` of 1 s to the bus. B is therefore still hidden after
  // 0.9 s and visible after 1.1 s.
  tap('Canvas/A/View/Close');
  expect(bus().GetPopup(A)!.activable!.active).toBe(false);
  await run(0.9, advance);
  expect(bus().GetPopup(B)!.activable!.active).toBe(false);
  await run(0.2, advance);
  expect(bus().GetPopup(B)!.activable!.active).toBe(true);
  tap('Canvas/B/View/Leave');
  expect(bus().GetPopup(B)!.activable!.active).toBe(false);
});

test('loading another scene clears the queue', async () => {
  open(A)();
  open(B)();
  await vi.advanceTimersByTimeAsync(100);
  // Destroying the pop-ups of the first scene resets the queue. Otherwise C would wait behind B
  // for A to close.
  stage.load('second');
  await vi.advanceTimersByTimeAsync(0);
  frame(0.02);
  open(C)();
  vi.advanceTimersByTime(100);
  // Keeps the sign and the one-letter type name, and drops the time.
  expect(LoggedPopBus.log.map(line => line.slice(-2))).toEqual(['+A', '+C']);
});
