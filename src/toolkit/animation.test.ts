/*
 * Checks the animation steps of the toolkit on a small scene: the values they set on Play, how
 * they move while time runs, and what PlayEnd and Clear leave behind. The setup makes a Body node
 * to animate and a separate Steps node that carries the steps by default. Many expectations build
 * on the position, angle or active state that earlier steps in the same test left, so the order
 * within a test matters.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClipPlayer, type Component, prefab, SceneNode, Sprite, Stack, stage } from '../engine';
import { boot, run } from '../engine/drive';
import {
  ActiveAnimView,
  AlphaAnim,
  AlphaAnimView,
  AnimViewGroup,
  Delay,
  DestroyAnimView,
  LayoutSpaceXToAnim,
  MoveAnimView,
  MoveToAnimView,
  MoveToTargetAnimView,
  PlayOnEnable,
  ScaleAnimView,
  SpineAnimView,
  WobbleAnimView,
} from '.';

let root: SceneNode;
let body: SceneNode;
/** The node with the animation steps. It is separate from the animated node. */
let steps: SceneNode;

const child = (parent: SceneNode, name: string, position = { x: 0, y: 0 }) => {
  const node = new SceneNode(name);
  node.position = position;
  parent.addChild(node);
  return node;
};
/**
 * Fields are assigned after the component has been added, so they are not yet set while add runs.
 */
const step = <T extends Component>(kind: new () => T, fields: Partial<T>, on = steps): T =>
  Object.assign(on.add(kind), fields);

beforeEach(async () => {
  await boot({ scene: prefab({ children: [{ name: 'Root' }] }) }, 'scene');
  root = stage.find('Root')!;
  body = child(root, 'Body', { x: 10, y: 10 });
  steps = child(root, 'Steps');
});
afterEach(() => {
  vi.useRealTimers();
});

test('an animation step starts from the beginning each time it is played', async () => {
  const row = body.add(Stack);
  const sprite = body.add(Sprite);
  sprite.color = { r: 1, g: 2, b: 3, a: 255 };
  const anim = body.add(AlphaAnimView);
  const far = child(root, 'Far', { x: 100, y: 50 });
  far.angle = 90;
  const all = [
    step(ScaleAnimView, { animNode: body }),
    step(AlphaAnim, { anim, fromAlpha: 1, toAlpha: 0 }),
    step(LayoutSpaceXToAnim, { animLayouts: [row] }),
  ];
  // The second pass starts from the end values of the first, so it fails if a step continues from
  // the current value and does not reset.
  for (let pass = 0; pass < 2; pass++) {
    for (const one of all) one.Play();
    // Half of the 0.5 seconds: the scale is midway between 0.2 and 1, the gap is 5 of 10, and
    // alpha is half of 255. The other color channels must not change.
    await run(0.25);
    expect(body.scale.x).toBeCloseTo(0.6, 1);
    expect(sprite.color).toEqual({ r: 1, g: 2, b: 3, a: expect.closeTo(127.5, -1) });
    expect(row.gap).toBeCloseTo(5, 0);
    await run(0.3);
    expect([body.scale, anim.alpha, row.gap]).toEqual([{ x: 1, y: 1 }, 0, 10]);
  }
});

test('a node moved by an animation can return to its position in the layout', async () => {
  const at = (x: number, y: number) => ({ x: expect.closeTo(x), y: expect.closeTo(y) });
  const hold = child(root, 'Hold', { x: 300, y: 0 });
  const target = child(hold, 'Target', { x: 0, y: 100 });
  const flight = step(MoveToTargetAnimView, { animNode: body, target });
  flight.Play();
  await run(0.2);
  // The flight keeps the goal that it had on Play, 300 and 100 in world coordinates, although the
  // target moves on the way.
  target.position = { x: 900, y: 900 };
  await run(0.4);
  expect(body.position).toEqual(at(300, 100));
  body.position = { x: body.position.x, y: body.position.y - 50 }; // simulates a layout change
  // Clear takes back only the distance of the flight, 290 and 90. From 300 and 50 that gives 10
  // and -40, so the layout change of -50 is kept.
  flight.Clear();
  expect(body.position).toEqual(at(10, -40));
  // PlayEnd reads the target's position now: 300 + 900 and 0 + 900. Calling it twice before Clear
  // must not lose the way back.
  flight.PlayEnd();
  expect(body.position).toEqual(at(1200, 900));
  flight.PlayEnd();
  flight.Clear();

  const rise = step(MoveAnimView, { animNode: body });
  // Each play rises by 20 from the same base at -40. Three plays end at -20, so the distance does
  // not add up.
  for (let i = 0; i < 3; i++) {
    rise.Play();
    await run(0.6);
  }
  expect(body.position).toEqual(at(10, -20));
  step(MoveToAnimView, { animNode: body, from: { x: 5, y: 5 } }).Play();
  expect(body.position).toEqual({ x: 5, y: 5 });
});

test('a wobbling node swings to both sides three times by default', async () => {
  body.angle = 10;
  step(WobbleAnimView, { animNode: body }).Play();
  const seen: number[] = [];
  // One swing takes 0.8 seconds, or four samples, and ends at the starting angle of 10. Twelve
  // samples cover three swings.
  for (let i = 0; i < 12; i++) {
    await run(0.2);
    seen.push(Math.round(body.angle));
  }
  expect(seen).toEqual([40, -5, -50, 10, 40, -5, -50, 10, 40, -5, -50, 10]);
  // The second wobble starts 0.3 seconds into the first, when the node is turned away. The node
  // must still come to rest at 10, not at the angle found midway.
  for (const offsetAngle of [20, 30]) {
    step(WobbleAnimView, { animNode: body, offsetAngle }).Play();
    await run(0.3);
  }
  await run(3);
  expect(body.angle).toBeCloseTo(10);
});

test('replaying a delayed animation step restarts the delay', async () => {
  const late = child(root, 'Late');
  const spineAnim = step(ClipPlayer, { clips: { animation: { length: 1 } } }, late);
  const played = vi.spyOn(step(SpineAnimView, { spineAnim }, late), 'Play');
  const show = step(ActiveAnimView, { animNode: body });
  // This step switches off the node that carries it, so its timing has to go on while that node is
  // inactive.
  const hide = step(ActiveAnimView, { animNode: steps, inverse: true });
  const delay = step(Delay, { animParentNode: late });
  step(Delay, { animParentNode: root }).Play();
  for (const one of [show, hide, delay]) one.Play();
  await run(0.3);
  for (const one of [show, hide, delay]) one.Play();
  // Now 0.7 seconds after the first play but only 0.4 after the second. Nothing has ended yet,
  // which shows that the second play restarted the wait.
  await run(0.4);
  expect([body.active, steps.active, played.mock.calls.length]).toEqual([true, false, 0]);
  await run(0.2);
  expect([body.active, steps.active, played.mock.calls.length]).toEqual([false, true, 1]);
  step(DestroyAnimView, { destroyNode: body }).Play();
  await run(0.9);
  expect(body.alive).toBe(true);
  await run(0.2);
  expect(body.alive).toBe(false);
});

test('an animation group controls all animation steps in a subtree', async () => {
  body.add(Sprite);
  const anim = body.add(AlphaAnimView);
  const inner = child(steps, 'Inner');
  // The group must also find steps on inactive nodes.
  inner.active = false;
  step(ScaleAnimView, { animNode: body }, inner);
  step(AlphaAnim, { anim, fromAlpha: 0.5 }, inner);
  const outer = child(root, 'Outer');
  // Kept inactive while it is built, so that PlayOnEnable fires only when the group and its fields
  // are in place.
  outer.active = false;
  const group = step(AnimViewGroup, { animParentNode: steps }, outer);
  outer.add(PlayOnEnable);
  expect(body.scale.x).toBe(1);
  outer.active = true;
  expect([body.scale.x, anim.alpha]).toEqual([0.2, 0.5]);
  // PlayEnd moves the scale to its end at once but leaves alpha at 0.5, and the fade then runs on
  // to 1.
  group.PlayEnd();
  expect([body.scale.x, anim.alpha]).toEqual([1, 0.5]);
  await run(0.6);
  expect(anim.alpha).toBe(1);
  // Clear puts both steps back to their starting values, not to the scale of 1 that the body had
  // before.
  group.Clear();
  expect([body.scale.x, anim.alpha]).toEqual([0.2, 0.5]);
});
