import type { Color } from './drawables';
import { Drawable } from './drawables';
import type { Size } from './painter';

/** Text with `<color=#..>`, `<size=..>`, `<br/>` and `<link=method>`. */
export class RichText extends Drawable {
  text = '';
  fontSize = 34;
  lineHeight = 0;
  /** Width at which lines wrap, and the node's width then; 0 = never. */
  wrap = 0;
  align: 'left' | 'center' | 'right' = 'left';
  font: 'text' | 'title' = 'text';
  /** Colour of links without one of their own. */
  linkColor?: Color;
  /** Methods of components on this node that a link may call. */
  links: readonly string[] = [];

  ownSize(): Size | undefined {
    return undefined;
  }
}
