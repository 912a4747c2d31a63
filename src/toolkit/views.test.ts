/*
 * Checks the view components and the buses that drive them: activation, states, progress bars,
 * loading overlays, text and times. Each test builds its nodes under the root of a newly booted
 * scene. Views are registered with `objectMgr` under a class, and the buses find them by that
 * class. Where a component acts over time, the test runs the engine before it looks.
 */
import { beforeEach, expect, test } from 'vitest';
import { Button, type Component, Label, prefab, SceneNode, Sprite, stage } from '../engine';
import { boot, run } from '../engine/drive';
import { objectMgr } from '../framework';
import {
  ActivableView,
  ActiveWith,
  AStateMark,
  ClearStateOnLoad,
  FormatText,
  HideOnLoad,
  IActivableView,
  IActivableViewBus,
  ILoadingBus,
  ILoadingView,
  IProcessTxtFormater,
  IProcessViewBus,
  IStateModel,
  IStateView,
  IStateViewBus,
  LoadingViewEx,
  MarkableStateView,
  ProcessView,
  StateView,
  StateViewGroup,
} from '.';
import { LoadingAutoRemove, LoadingProvider, LoadingView } from './spare/loading';
import { secondConvert, TimeStampFormat } from './spare/time';

let root: SceneNode;
/**
 * The default parent is read at each call, so nodes land under the root of the current test.
 */
const child = (name: string, parent = root) => {
  const node = new SceneNode(name);
  parent.addChild(node);
  return node;
};
const add = <T extends Component>(node: SceneNode, kind: new () => T, fields: Partial<T> = {}): T =>
  Object.assign(node.add(kind), fields);
/**
 * One digit per node, 1 for active: "010" means that only the second is shown.
 */
const looks = (nodes: SceneNode[]) => nodes.map(node => Number(node.active)).join('');

beforeEach(async () => {
  await boot({ scene: prefab({ children: [{ name: 'Root' }] }) }, 'scene');
  root = stage.find('Root')!;
});

test('shows a view and takes the controls around it along, also when it shows already', () => {
  const [viewNode, extractBtn, settingBtn, uiHead] = ['View', 'Extract', 'Setting', 'Head'].map(n =>
    child(n),
  );
  const button = settingBtn!.add(Button);
  const view = add(child('Full'), ActivableView, { viewNode, extractBtn, settingBtn, uiHead });
  const plain = add(child('Plain'), ActivableView, { viewNode: child('Other') });
  plain.node.add(HideOnLoad);
  expect(plain.active).toBe(false);

  abstract class IPanel extends IActivableView {}
  objectMgr.AddToNewed(IPanel, view);
  objectMgr.AddToNewed(IPanel, plain);
  const bus = objectMgr.Single(IActivableViewBus);
  bus.SetActive(IPanel, true);
  // Brings the button back while the view is already showing. The second `SetActive` must hide it
  // again, so activation may not stop early just because the view is active.
  extractBtn!.active = true;
  bus.SetActive(IPanel, true);
  expect([view.active, plain.active, extractBtn!.active, button.enabled, uiHead!.active]).toEqual([
    true,
    true,
    false,
    false,
    true,
  ]);
  bus.SetActive(IPanel, false);
  expect([view.active, plain.active, extractBtn!.active, button.enabled, uiHead!.active]).toEqual([
    false,
    false,
    true,
    true,
    false,
  ]);
});

test('shows the looks of a state: by position, by mark and in groups', () => {
  class Mark extends AStateMark {
    for: number[] = [];
    isSupport(state: number): boolean {
      return this.for.includes(state);
    }
  }
  const states = ['0', '1', '2'].map(n => child(n));
  const marked = [[0, 1], [1], [-1]].map((list, i) => add(child(`m${i}`), Mark, { for: list }).node);
  const group = add(child('Group'), StateViewGroup, {
    views: [
      add(child('Indexed'), StateView, { states }),
      add(child('Marked'), MarkableStateView, { states: marked }),
    ],
  });
  abstract class IPart extends IStateView {}
  objectMgr.AddToNewed(IPart, group);
  // 3 and 1.5 match neither an index nor a mark. -1 matches no index either, but the third mark
  // lists it and so shows its node.
  const seen = [1, 3, 1.5, -1].map(state => {
    objectMgr.Single(IStateViewBus).SetState(IPart, { state });
    return `${looks(states)} ${looks(marked)}`;
  });
  expect(seen).toEqual(['010 110', '000 000', '000 000', '000 001']);
  expect(IStateModel.Invailid.state).toBe(-1);

  const cleared = add(child('Cleared'), StateView, { states: [child('look')] });
  cleared.node.add(ClearStateOnLoad);
  expect(looks(cleared.states)).toBe('0');
});

// The fill stays between 0 and 1: 150 of 100 gives 1 and -5 gives 0. Dividing by zero gives
// Infinity for 1 of 0, shown as full, and NaN for 0 of 0, shown as empty. 0.29 * 100 is slightly
// below 29 in floating point, hence "28%".
test.each([
  [50, 100, 0.5, '50%'],
  [150, 100, 1, '100%'],
  [-5, 100, 0, '0%'],
  [29, 100, 0.29, '28%'],
  [1, 0, 1, '100%'],
  [0, 0, 0, '0%'],
  [1, -1, 0, '0%'],
])('%d of %d fills %d and reads %s', (min, max, percent, text) => {
  const view = add(child('Bar'), ProcessView, {
    percentImg: add(child('img'), Sprite),
    percentTxt: add(child('txt'), Label),
  });
  const bus = objectMgr.Single(IProcessViewBus);
  bus.Process({ min, max }, view);
  expect([view.percentImg.fill, view.percentTxt.text]).toEqual([
    { axis: 'x', start: 0, range: percent },
    text,
  ]);

  class Plain extends IProcessTxtFormater {
    /**
     * Writes the bare ratio, so 50 of 100 reads "0.5" instead of "50%" when this formatter is
     * used.
     */
    format = String;
  }
  class Derived extends Plain {}
  objectMgr.GetNewedObjects(Plain).length = 0;
  // An instance of a subclass is not accepted for `Plain`, even when registered under it, so the
  // text keeps its percent form until a real `Plain` is added.
  objectMgr.AddToNewed(Plain, new Derived());
  bus.Process({ min, max }, view, Plain);
  expect(view.percentTxt.text).toBe(text);
  objectMgr.AddToNewed(Plain, new Plain());
  bus.Process({ min, max }, view, Plain);
  expect(view.percentTxt.text).toBe(String(percent));
});

test('reaches every loading overlay; one serves once, one goes when it is full and no longer wanted', async () => {
  const overlay = (name: string) =>
    add(child(name), LoadingViewEx, { viewNode: child('View'), tipTxt: add(child('tip'), Label) });
  const [once, stays] = [overlay('Once'), overlay('Stays')];
  once.node.add(LoadingAutoRemove);
  add(child('Provider'), LoadingProvider, { loading: stays });
  const filling = add(child('Filling'), LoadingView, { prograss: add(child('bar'), Sprite) });
  // Overlays register in `start`, so the bus can reach them only after the engine has run.
  await run(0.1);
  const bus = objectMgr.Single(ILoadingBus);
  bus.Show({ msg: 'wait' });
  expect([once.active, stays.active, stays.tipTxt.text]).toEqual([true, true, 'wait']);
  bus.Hide();
  // `once` removed itself from the registry when it was hidden, so this call no longer reaches it.
  bus.Show();
  expect([once.active, stays.active, stays.tipTxt.text]).toEqual([false, true, '']);
  await run(0.5);
  expect(filling.prograss.filled).toBeCloseTo(0.6, 1);
  // The bus has asked it to hide once, which is only remembered. The call at the end of its 1
  // second animation is the second one and destroys the node.
  expect(filling.alive).toBe(true);
  await run(0.5);
  expect(filling.alive).toBe(false);
  expect(objectMgr.GetNewedObjects(ILoadingView)).not.toContain(filling);
});

test('fills places in a text, follows another node and writes times', async () => {
  const money = add(child('Money'), Label, { text: '-{0} {0}' });
  const format = money.node.add(FormatText);
  format.setString(0, '1.50元');
  // The text is built again from the original pattern; working on the current text would fill the
  // second "{0}" and keep the 1.50. "$&" must appear as it is, although `String.replace` reads it
  // in a replacement string as the matched text.
  format.setString(0, '$& 2.00元');
  expect(money.text).toBe('-$& 2.00元 {0}');

  const [targetNode, operateNode] = [child('Target'), child('Operated')];
  // The target is active, so the inverse setting turns the operated node off; without it the node
  // follows the target.
  const follow = add(child('Follow'), ActiveWith, { targetNode, operateNode, isInverse: true });
  await run(0.05);
  expect(operateNode.active).toBe(false);
  follow.isInverse = false;
  await run(0.05);
  expect(operateNode.active).toBe(true);

  expect([0, 9, 61, 3600, 6000].map(secondConvert)).toEqual(['00:00', '00:09', '01:01', '60:00', '100:00']);
  const time = new Date(2023, 2, 5, 7, 8, 9).getTime() / 1000;
  expect(TimeStampFormat(time)).toBe('2023-03-05');
  // "MMM" splits into "MM" and "M", giving "033", and a small "h" is no placeholder here.
  expect(TimeStampFormat(time, 'yyyy/M/d HH:mm:ss H:m:s MMM yy h')).toBe('2023/3/5 07:08:09 7:8:9 033 yy h');
});
