import { Control } from './controls';
import type { Color } from './drawables';

/** One line of text to type into. */
export class EditBox extends Control {
  text = '';
  placeholder = '';
  fontSize = 34;
  color: Color = { r: 0, g: 0, b: 0, a: 255 };
  /** 0 = no limit. */
  maxLength = 0;
}
