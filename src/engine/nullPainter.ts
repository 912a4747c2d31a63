import type { Painter } from './painter';

/** Draws nothing, and measures text by rule: for tests and whatever else runs without a canvas. */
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
