import sharp from 'sharp';
import { down, picture, place, rect } from './svg.mjs';

const size = 132;
const people =
  'man-beard-light woman-light old-man-light girl-light man-curly-hair-light woman-curly-hair-light boy-light old-woman-light man-light woman-red-hair-light man-white-hair-light man-bald-light man-medium-light woman-white-hair-light man-red-hair-light woman-medium-light'.split(
    ' ',
  );
const walls = [
  ['#ffe2a8', '#f7b25c'],
  ['#c9ecd2', '#74bd93'],
  ['#cfe4f7', '#7fb0dc'],
  ['#f9d2cf', '#e28d86'],
];

/** The players' own pictures, `heads/0.png` and on, as the server hands them out. */
export async function heads(icon) {
  const drawn = people.map(async (name, i) => {
    const body = rect(0, 0, size, size, 0, down(...walls[i % walls.length])) + place(10, 14, 3.5, icon(name));
    const png = await sharp(Buffer.from(picture(size, size, body).svg))
      .png()
      .toBuffer();
    return [`heads/${i}.png`, png];
  });
  return Object.fromEntries(await Promise.all(drawn));
}
