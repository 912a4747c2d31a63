import type { Painter } from './painter';

/** Draws nothing; measures text by rule: 1 em for each Chinese character or full-width sign, 0.5 em for others. */
export const nullPainter: Painter = {
  changed() {},
  dropped() {},
  draw() {},
  textWidth(text, font) {
    let ems = 0;
    for (const sign of text) ems += sign >= '\u2e80' ? 1 : 0.5;
    return ems * font.size;
  },
};
