import { css, Label, type TextDrawable } from './drawables';
import type { Font } from './painter';

/** Measures and draws all text. `willReadFrequently` keeps the canvas in main memory for fast copying. */
const pen = document.createElement('canvas').getContext('2d', { willReadFrequently: true })!;

function fontOf({ family, size, bold }: Font): string {
  return `${bold ? 'bold ' : ''}${size}px "${family}", system-ui, sans-serif`;
}

export function textWidth(text: string, font: Font): number {
  pen.font = fontOf(font);
  return pen.measureText(text).width;
}

/** Width of the text's outline, or 0. */
function strokeOf(drawable: TextDrawable): number {
  return (drawable instanceof Label && drawable.outline?.width) || 0;
}

/** Space around the text, in design units, for its outline and for letters that are taller than the line. */
export function marginOf(drawable: TextDrawable): number {
  return Math.ceil(strokeOf(drawable) + drawable.fontSize * 0.2);
}

/** Draws text with its margin, at `density` pixels per design unit. The next call reuses the same canvas. */
export function drawText(drawable: TextDrawable, density: number): HTMLCanvasElement {
  const { layout } = drawable;
  const { outline, gradient } = drawable instanceof Label ? drawable : {};
  const stroke = strokeOf(drawable);
  const margin = marginOf(drawable);
  const { canvas } = pen;
  canvas.width = Math.ceil((layout.width + 2 * margin) * density);
  canvas.height = Math.ceil((layout.height + 2 * margin) * density);
  pen.scale(density, density);
  pen.translate(margin, margin);
  pen.lineJoin = 'round';
  if (outline) pen.strokeStyle = css(outline.color);
  for (const line of layout.lines) {
    for (const { run, text, x, width } of line.parts) {
      const { size } = run.font;
      // This baseline centres digits and Chinese characters vertically.
      const y = line.y + line.height / 2 + size * 0.36;
      pen.font = fontOf(run.font);
      pen.lineWidth = 2 * stroke * (size / drawable.fontSize);
      if (stroke > 0) pen.strokeText(text, x, y);
      pen.fillStyle = run.color;
      if (gradient) {
        const fill = pen.createLinearGradient(0, y - size * 0.75, 0, y);
        for (const [n, color] of gradient.entries()) fill.addColorStop(n / (gradient.length - 1), color);
        pen.fillStyle = fill;
      }
      pen.fillText(text, x, y);
      if (run.link) pen.fillRect(x, y + size * 0.14, width, size / 18);
    }
  }
  return canvas;
}
