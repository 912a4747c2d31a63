import sharp from 'sharp';
import { down, image, place, rect } from './svg.mjs';

const size = 132;
/**
 * The icon of each avatar, in the order of the avatar numbers. The names in `server/strangers.ts` have to suit
 * the first eight.
 */
const people = [
  'man-beard',
  'woman',
  'old-man',
  'girl',
  'man-curly-hair',
  'woman-curly-hair',
  'boy',
  'old-woman',
  'man',
  'woman-red-hair',
  'man-white-hair',
  'man-bald',
  'man-medium',
  'woman-white-hair',
  'man-red-hair',
  'woman-medium',
];
const backgrounds = [
  ['#ffe2a8', '#f7b25c'],
  ['#c9ecd2', '#74bd93'],
  ['#cfe4f7', '#7fb0dc'],
  ['#f9d2cf', '#e28d86'],
];

/** Draws the avatars that the server assigns to players: `avatars/0.png` to `avatars/15.png`. */
export async function avatars(icon) {
  const files = people.map(async (name, i) => {
    const background = rect(0, 0, size, size, 0, down(...backgrounds[i % backgrounds.length]));
    const { svg } = image(size, size, background + place(10, 14, 3.5, icon(name)));
    // Rendering at a higher resolution and scaling down avoids the hard edges of SVG filters.
    const large = sharp(Buffer.from(svg), { density: 288 });
    return [`avatars/${i}.png`, await large.resize(size).png({ palette: true }).toBuffer()];
  });
  return Object.fromEntries(await Promise.all(files));
}
