/*
 * Checks small components on their own, outside the full game. Plain timer classes are subclassed
 * to record their calls, and components are placed in a tiny scene by `place`. Two clocks are
 * involved: `run` moves the engine forward, `vi.advanceTimersByTime` moves the faked timers, and
 * `pass` moves both together.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { CanvasRoot, ClipPlayer, display, Label, type NodeData, part, prefab, ref, top } from '../engine';
import { boot, find, run, shown, tap, text } from '../engine/testDriver';
import { objectMgr } from '../framework';
import '../registration';
import { RuleView } from '../scenes/spare/rules';
import { IntervalLoopAni } from '../toolkit';
import { RedCountDownBase, StateListener } from './gifts/spare/waits';
import { IViewVaryModel } from './lobby/interfaces';
import { NotchFitComp } from './lobby/spare/notch';
import { GameRuleComp } from './lobby/spare/rulesPanel';
import { ViewVaryBaseCom } from './lobby/variants';
import { IMarquessProcesser } from './marquees/interfaces';
import { RollList, RollListItem, RollListProcesser, RollListView } from './marquees/spare/rollList';

beforeEach(() => {
  // Timeouts and intervals are faked, but nothing else, so promises and `Date` keep working as
  // usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
});

const place = (root: NodeData) => boot({ test: prefab({ children: [prefab(root)] }) }, 'test');
const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));

test('a countdown paints every second, and a new one takes the place of the old', () => {
  const seen: number[] = [];
  const countdown = new (class extends RedCountDownBase {
    protected override updateView(): void {
      seen.push(this.leftSecond);
    }
  })();
  const after = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    // `splice(0)` returns the recorded values and empties the list, so each check sees new paints
    // alone.
    return seen.splice(0);
  };
  countdown.setLeftTime(9);
  // The first value is painted at once, so 2 seconds give three paints.
  expect(after(2)).toEqual([9, 8, 7]);
  countdown.setLeftTime(2.5);
  // The old countdown does not go on with 6. The last step from 0.5 stops at 0 instead of going
  // down to -0.5.
  expect(after(9)).toEqual([2.5, 1.5, 0.5, 0]);
  countdown.setLeftTime(0);
  expect(after(9)).toEqual([0]);
  countdown.setLeftTime(3);
  countdown.reset();
  // `reset` stops the timer, which leaves the immediate paint of 3.
  expect(after(9)).toEqual([3]);
});

test('a wait ends once, or at once', () => {
  const seen: string[] = [];
  const wait = new (class extends StateListener {
    protected override onTimeStart(): void {
      seen.push(`start ${this._timeEnd}`);
    }
    protected override onTimeEndHandler(): void {
      seen.push(`end ${this._timeEnd}`);
    }
  })();
  wait.setLeftTime(10);
  vi.advanceTimersByTime(4000);
  wait.setLeftTime(10);
  // The first wait would have ended 6 seconds after the restart. No end is recorded, so the second
  // call has replaced it, and one more millisecond completes the new 10 seconds.
  vi.advanceTimersByTime(9999);
  expect(seen).toEqual(['start false', 'start false']);
  vi.advanceTimersByTime(1);
  wait.setLeftTime(5);
  // A time of 0 ends the wait at once and without a start. The pending 5 seconds must not report a
  // second end.
  wait.setLeftTime(0);
  vi.advanceTimersByTime(9999);
  expect(seen.slice(2)).toEqual(['end true', 'start false', 'end true']);
});

test('a button plays again after each pause', async () => {
  await place({
    name: 'Button',
    with: [
      part(ClipPlayer, { clips: { animation: { length: 1 } }, autoplay: 'animation' }),
      part(IntervalLoopAni, { btnAni: ref('.', ClipPlayer), timeInterval: 2 }),
    ],
  });
  const play = vi.spyOn(find('Button').get(ClipPlayer)!, 'set');
  // The clip lasts 1 second and the pause 2, so the first replay is due after 3 seconds. Replays
  // at 3, 6 and 9 fit into the 9.2 seconds of both runs.
  await run(2.9);
  expect(play).not.toHaveBeenCalled();
  await run(6.3);
  expect(play.mock.calls).toEqual([
    ['animation', false],
    ['animation', false],
    ['animation', false],
  ]);
});

test('what stands at the top makes room for a notch', async () => {
  // The safe area is 80 lower than the screen of 1920.
  display.safe = { ...display.safe, height: 1840 };
  await place({
    name: 'Screen',
    size: [1080, 1920],
    with: [
      part(NotchFitComp, {
        toastView: ref('Toast'),
        offsetYNodeList: [ref('Pinned'), ref('Free')],
        bground: ref('Back'),
      }),
    ],
    children: [
      { name: 'Toast', pos: [0, top(20)] },
      { name: 'Pinned', pos: [0, top(100)] },
      { name: 'Free' },
      { name: 'Back', size: [100, 100] },
    ],
  });
  await run(0.05);
  // Measures from the top edge, since y is 0 in the middle of a screen 1920 high.
  const y = (name: string) => 960 - find(`Screen/${name}`).position.y;
  // The three nodes move down by 60: from 20 to 80, from 100 to 160 and from 960 to 1020. The
  // background grows by twice as much, from 100 to 220.
  expect([y('Toast'), y('Pinned'), y('Free'), find('Screen/Back').height]).toEqual([80, 160, 1020, 220]);
});

test('a player sees the look that the server has chosen for him', async () => {
  const model = objectMgr.Single(IViewVaryModel);
  model.is_new_pattern = 1;
  await place({
    name: 'Window',
    with: [part(ViewVaryBaseCom, { ndList: [ref('Old'), ref('New')] })],
    children: [{ name: 'Old' }, { name: 'New', active: false }],
  });
  await run(0.05);
  const looks = () => [shown('Window/Old'), shown('Window/New')];
  expect(looks()).toEqual([false, true]);
  model.is_new_pattern = 0;
  // The change shows without running the engine. The value is an index into `ndList`, and 2, which
  // has no node, leaves the old look in place.
  expect(looks()).toEqual([true, false]);
  model.is_new_pattern = 2;
  expect(looks()).toEqual([true, false]);
});

test('a rolling list moves up by a place, and its first line turns up at the end with something new', async () => {
  const places = [0, 1, 2].map(i => ({ x: 0, y: 100 - 50 * i }));
  await place({
    name: 'List',
    with: [
      part(RollListView, { rollList: ref('.', RollList) }),
      part(RollList, { posList: places, itemNodeList: [ref('a'), ref('b'), ref('c')] }),
    ],
    children: ['a', 'b', 'c'].map(name => ({
      name,
      with: [part(Label), part(RollListItem, { conentLabel: ref(name, Label) })],
    })),
  });
  await run(0.05);
  const list = find('List').get(RollList)!;
  // The lines must be there before `init`. There are four for three places, so one has to wait for
  // its turn.
  objectMgr.Single(IMarquessProcesser).Process(['1', '2', '3', '4'].map(desc => ({ head: '', desc })));
  list.init();
  new RollListProcesser().openBarrage();
  await pass(2.1);
  const items = ['a', 'b', 'c'].map(name => [
    text(`List/${name}`),
    shown(`List/${name}`),
    find(`List/${name}`).position.y,
  ]);
  // After one step, `b` and `c` stand one place higher, at 100 and 50. `a` has gone from the top
  // to the last place at 0, where it is still hidden.
  expect(items).toEqual([
    ['1', false, 0],
    ['3', true, 100],
    ['2', true, 50],
  ]);
});

test('the rules close and keep their text', async () => {
  await boot(
    { test: prefab({ children: [prefab({ with: [part(CanvasRoot)], children: [RuleView] })] }) },
    'test',
  );
  find('/RuleView').get(GameRuleComp)!.setContent('三人一局');
  tap('/RuleView/confirmBtn');
  expect([shown('/RuleView'), text('/RuleView/contentTxt')]).toEqual([false, '三人一局']);
});
