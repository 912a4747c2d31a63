/*
 * Draws a caption as an image by stacking one row of letters four times. The lowest layer is the
 * darkest colour, shifted down a little; each later layer has a thinner stroke, so the layer below
 * stays visible as an outline.
 */
import { down, image, repeat } from './svg.mjs';

const styles = {
  festive: {
    fill: down('#fffce0', '#ffe27a@45', '#ffb01f'),
    edge: '#a3260d',
    rim: '#fff3dc',
    deep: '#6b1405',
  },
  /** The style of the first line of the logo. */
  green: { fill: down('#eaffb8', '#5fc24a'), edge: '#a3260d', rim: '#fff3dc', deep: '#6b1405' },
  quiet: { fill: down('#ffffff', '#c9d9e6'), edge: '#3f5a75', rim: '#e9f1f7', deep: '#22364a' },
};

/** A caption in the title font: slightly tilted characters with a double outline and a darker lower edge. */
export function wordArt(text, size, style = 'festive') {
  const { fill, edge, rim, deep } = styles[style];
  const letters = [...text];
  const widths = letters.map(letter => size * (letter > '\u2e80' ? 1 : 0.62));
  // Letters after U+2E80 count as a full square and others as 0.62 of it. With size 100, two
  // Chinese characters take 200, plus 18 of margin on both sides: 236.
  const width = Math.ceil(widths.reduce((sum, w) => sum + w, size * 0.36));
  const height = Math.ceil(size * 1.36);
  const line = (colour, stroke, lower = 0) => {
    let x = size * 0.18;
    return repeat(letters.length, i => {
      x += widths[i];
      const tilt = letters.length > 1 ? [-3, 2.5][i % 2] : 0;
      const place = `translate(${x - widths[i] / 2} ${size * (1.03 + lower)}) rotate(${tilt} 0 ${-size * 0.35})`;
      return `<text transform="${place}" text-anchor="middle" font-family="ZCOOL KuaiLe" font-size="${size}" fill="${colour}" stroke="${colour}" stroke-width="${size * stroke}" stroke-linejoin="round">${letters[i]}</text>`;
    });
  };
  return image(
    width,
    height,
    [line(deep, 0.23, 0.045), line(rim, 0.22), line(edge, 0.15), line(fill, 0.008)].join(''),
  );
}
