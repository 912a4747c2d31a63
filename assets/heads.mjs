import sharp from 'sharp';
import { down, picture, place, rect } from './svg.mjs';

const size = 132;
const people = [
  'man-beard',
  'woman',
  'old-man',
  'girl',
  'man-curly-hair',
  'woman-curly-hair',
  'boy',
  'old-woman',
];
people.push('man', 'woman-red-hair', 'man-white-hair', 'man-bald', 'man-medium', 'woman-white-hair');
people.push('man-red-hair', 'woman-medium');
const walls = [
  ['#ffe2a8', '#f7b25c'],
  ['#c9ecd2', '#74bd93'],
  ['#cfe4f7', '#7fb0dc'],
  ['#f9d2cf', '#e28d86'],
];

/** The players' own pictures as the server hands them out: `heads/0.png` to `heads/15.png`. */
export async function heads(icon) {
  const drawn = people.map(async (name, i) => {
    const wall = rect(0, 0, size, size, 0, down(...walls[i % walls.length]));
    const { svg } = picture(size, size, wall + place(10, 14, 3.5, icon(name)));
    // Filters leave hard edges, so it is drawn larger.
    const large = sharp(Buffer.from(svg), { density: 288 });
    return [`heads/${i}.png`, await large.resize(size).png({ palette: true }).toBuffer()];
  });
  return Object.fromEntries(await Promise.all(drawn));
}
