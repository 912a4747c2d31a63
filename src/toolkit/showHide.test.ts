/*
 * Checks the components that show and hide nodes: by a call through the bus, on load, after a
 * time, by following another node, and while content is loading. The tests let time pass with
 * `run` and tap buttons with `drag`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import { Button, stage } from '../engine';
import { drag, point, run } from '../engine/drive';
import { objectMgr } from '../framework';
import {
  ActivableView,
  ActiveWith,
  HideOnLoad,
  HideUntilComplete,
  IActivableView,
  IActivableViewBus,
  TimerClose,
} from '.';

beforeEach(emptyScene);

test('while a view is visible, it can hide or disable buttons', () => {
  const [viewNode, extractBtn, settingBtn, uiHead] = ['View', 'Extract', 'Setting', 'Head'].map(n =>
    child(n),
  );
  const button = settingBtn!.add(Button);
  const view = add(child('Full'), ActivableView, { viewNode, extractBtn, settingBtn, uiHead });
  const plain = add(child('Plain'), ActivableView, { viewNode: child('Other') });
  // `onLoad` has already run when `add` returns, so the next line finds the view hidden.
  plain.node.add(HideOnLoad);
  expect(plain.active).toBe(false);

  // Serves just as a key. Both views are registered under it, so one call switches both.
  abstract class IPanel extends IActivableView {}
  objectMgr.AddToNewed(IPanel, view);
  objectMgr.AddToNewed(IPanel, plain);
  const bus = objectMgr.Single(IActivableViewBus);
  bus.SetActive(IPanel, true);
  // Simulates other code showing the button while the view is open. The second call has to hide it
  // again, although the view is already active.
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

test('the visibility of a node can depend on another node or on the time', async () => {
  // 0.08 s lies between the two checks at 0.05 s and 0.1 s.
  const brief = add(child('Brief'), TimerClose, { time: 0.08 }).node;
  const [targetNode, operateNode] = [child('Target'), child('Operated')];
  const follow = add(child('Follow'), ActiveWith, { targetNode, operateNode, isInverse: true });
  await run(0.05);
  expect([operateNode.active, brief.active]).toEqual([false, true]);
  follow.isInverse = false;
  await run(0.05);
  expect([operateNode.active, brief.active]).toEqual([true, false]);
});

test('a button does not react while it is invisible because an image is still loading', async () => {
  let arrive = () => {};
  // Replaced before `HideUntilComplete` is added, because its `onEnable` calls `loadContent`. The
  // promise stays open until the test calls `arrive`.
  vi.spyOn(stage, 'loadContent').mockReturnValue(
    new Promise(done => {
      arrive = done;
    }),
  );
  const clicked = vi.fn();
  const { node } = add(child('Row'), HideUntilComplete);
  const button = child('Button', node);
  // The button needs a size, or the tap would have no area to hit.
  Object.assign(button, { width: 100, height: 100 });
  button.add(Button).clicks = [clicked];
  drag([point(button)]);
  expect([node.opacity, clicked.mock.calls.length]).toEqual([0, 0]);
  arrive();
  // The node becomes visible in a promise callback, which cannot run before the test awaits
  // something.
  await run(0.05);
  drag([point(button)]);
  expect([node.opacity, clicked.mock.calls.length]).toEqual([255, 1]);
});
