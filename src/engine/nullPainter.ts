import type { Painter } from './painter';

/** Draws nothing and estimates the width of text. Used if there is no canvas, for example in unit tests. */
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
