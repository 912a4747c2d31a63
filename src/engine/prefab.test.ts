import { expect, test } from 'vitest';
import {
  animate,
  Button,
  build,
  Component,
  call,
  Label,
  part,
  prefab,
  ref,
  type SceneNode,
  stage,
  top,
  use,
} from '.';

class Tip extends Component {
  text!: Label;
  main?: SceneNode;
  rows: SceneNode[][] = [];
  said = '';
  OnConfirm(): void {
    this.said += 'ok';
  }
}
const inner = prefab({
  name: 'Pop',
  kids: [{ name: 'View', kids: [{ name: 'Text', with: [part(Label, { text: 'hi' })] }] }],
  with: [
    part(Tip, { text: ref('View/Text', Label), main: ref('View'), rows: [[ref('.'), ref('View')], []] }),
  ],
});
const scene = prefab({
  name: 'main',
  kids: [
    { name: 'Other', pos: [3, top(330)] },
    use(inner, {
      name: 'Mine',
      active: false,
      at: {
        'View/Text': { with: [part(Label, { fontSize: 20 })], kids: [{ name: 'More' }] },
        View: {
          with: [
            part(Tip, { main: ref('Other') }),
            part(Button, { clicks: [call('Mine', Tip, 'OnConfirm')] }),
          ],
        },
      },
    }),
  ],
});
test('smoke', () => {
  const tree = build(scene);
  const tip = tree.find('Mine')!.get(Tip)!;
  expect(tip.text.text).toBe('hi');
  expect(tip.text.fontSize).toBe(20);
  expect(tip.rows[0]![1]).toBe(tip.main);
  stage.scenes({ main: scene });
  stage.load('main');
  stage.frame(0.1);
  expect(stage.find('Other')!.position).toEqual({ x: 3, y: 1590 });
  const n = stage.find('Other')!;
  animate(n)
    .to({ position: { x: 13, y: 0 } }, 1)
    .go();
  stage.frame(0.1);
  stage.frame(0.5);
  expect(n.position.x).toBeCloseTo(9);
});
