import { Button, type Fields, type NodeData, part, Sprite } from '../engine';
import { image } from './shared';
import { caption } from './textStyles';

Button.pressedStyle = { drop: 8, scale: 0.96 };

export type ButtonColour = 'orange' | 'teal' | 'red' | 'brown';

/** Font size of the caption, larger on tall buttons. */
const fontSize = ([, height]: readonly [number, number] = [0, 0]) => (height < 130 ? 48 : 60);

/** A button with a caption. To use another component instead of `Button`, pass it as `with`. */
export function button(
  name: string,
  colour: ButtonColour,
  text: string,
  { with: parts = [part(Button)], ...more }: NodeData,
): NodeData {
  return image(`ui/button/${colour}`, {
    name,
    ...more,
    with: parts,
    children: [
      { name: 'Caption', pos: [0, 4], with: [caption(text, fontSize(more.size))] },
      ...(more.children ?? []),
    ],
  });
}

/** The close button in the upper right corner of a window. */
export const closeButton = (more: NodeData = {}, fields: Fields<Button> = {}): NodeData =>
  image('ui/close', {
    name: 'CloseBtn',
    with: [part(Button, { touchMargin: [25, 25, 25, 25], ...fields })],
    ...more,
  });

/** Node data that removes the background of a button. */
export const quietButton = (more: NodeData): NodeData => ({
  with: [part(Sprite, { picture: undefined })],
  ...more,
});
