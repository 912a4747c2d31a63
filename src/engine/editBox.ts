/*
 * Shows a text value as a label and swaps in an HTML input during editing. The `input` field
 * doubles as the editing flag: `onTap` sets it, `endEditing` clears it, and `paint` hides the
 * label while it is set. Typing goes through the `text` setter, so the label is current when it
 * reappears.
 */
import { Control } from './controls';
import { addElement, layer, placeOver } from './domLayer';
import { type Color, css, hex, Label, MaskShape } from './drawables';
import { SceneNode } from './node';

/** Space between the text and the edges, in design units. */
const MARGIN = 20;

/** A single-line text field, drawn as a label. While the player types, an HTML input replaces the label. */
export class EditBox extends Control {
  /**
   * Plain fields: changing them does not repaint, and the label takes `fontSize` only in `onLoad`.
   */
  placeholder = '';
  fontSize = 34;
  color: Color = hex('#000000');

  private _text = '';
  private label?: Label;
  private input?: HTMLInputElement;

  get text(): string {
    return this._text;
  }

  set text(text: string) {
    this._text = text;
    if (this.input && this.input.value !== text) this.input.value = text;
    this.paint();
  }

  onLoad(): void {
    if (!this.node.get(MaskShape)) this.node.add(MaskShape);
    const node = new SceneNode('Text');
    node.anchor = { x: 0, y: 0.5 };
    this.label = node.add(Label);
    this.label.fontSize = this.fontSize;
    this.node.addChild(node);
    this.paint();
  }

  onTap(): void {
    // A second tap while editing does nothing, and without an element the label simply stays.
    const input = this.input ? undefined : addElement('input');
    if (!input) return;
    this.input = input;
    Object.assign(input.style, {
      font: `${this.fontSize * layer.scale}px text, sans-serif`,
      color: css(this.color),
      background: 'none',
      padding: `0 ${MARGIN * layer.scale}px`,
    });
    input.value = this._text;
    input.oninput = () => {
      this.text = input.value;
    };
    input.onkeydown = ({ key }) => {
      if (key === 'Enter') input.blur();
    };
    input.onblur = () => this.endEditing();
    this.update();
    this.paint();
    input.focus();
  }

  /** Keeps the HTML input over the node. */
  update(): void {
    if (this.input) placeOver(this.input, this.node);
  }

  onDisable(): void {
    this.endEditing();
  }

  private endEditing(): void {
    const { input } = this;
    // Cleared before `remove`, so that a blur fired by the removal finds nothing left to end.
    this.input = undefined;
    input?.remove();
    this.paint();
  }

  private paint(): void {
    // `text` may be set before `onLoad`, which paints the stored value later.
    if (!this.label) return;
    const { width, height, anchor } = this.node;
    // With a width of 300 and anchor 0.5, x is 20 - 150 = -130.
    this.label.node.position = { x: MARGIN - anchor.x * width, y: (0.5 - anchor.y) * height };
    this.label.node.active = !this.input;
    this.label.text = this._text || this.placeholder;
    this.label.color = this._text ? this.color : { ...this.color, a: 110 };
  }
}
