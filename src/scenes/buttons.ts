import { Button, type NodeData, part, Sprite } from '../engine';
import { image } from './shared';
import { caption } from './textStyles';

Button.pressedStyle = { drop: 8, scale: 0.96 };

type Look = 'orange' | 'teal' | 'red' | 'brown';

/** Of a caption: windows have one button that is larger than the others, and it speaks up. */
const fontSize = ([, height]: readonly [number, number] = [0, 0]) => (height < 130 ? 48 : 60);

/** A button with its caption. Parts of its own take the place of the plain `Button`. */
export function button(
  name: string,
  look: Look,
  text: string,
  { with: parts = [part(Button)], ...more }: NodeData,
): NodeData {
  return image(`ui/button/${look}`, {
    name,
    ...more,
    with: parts,
    children: [
      { name: 'Caption', pos: [0, 4], with: [caption(text, fontSize(more.size))] },
      ...(more.children ?? []),
    ],
  });
}

/** In the upper right corner of a window. */
export const closeButton = (more: NodeData = {}): NodeData =>
  image('ui/close', { name: 'CloseBtn', with: [part(Button)], ...more });

/** A way out that does not ask to be taken: words without a button round them. */
export const quietButton = (more: NodeData): NodeData => ({
  with: [part(Sprite, { picture: undefined })],
  ...more,
});
