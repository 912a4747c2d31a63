import type { Painter } from './painter';

/** Draws nothing and estimates text widths, for tests and anything else that runs without a canvas. */
export const nullPainter: Painter = {
  release() {},
  prepare() {},
  draw() {},
  textWidth(text, font) {
    let ems = 0;
    for (const character of text) ems += character > '\u2e7f' ? 1 : 0.5;
    return ems * font.size;
  },
};
