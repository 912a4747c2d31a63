/*
 * Builds the vector parts of the explosion effects once, when the module loads, and exports them
 * as a map from image name to drawing. Shapes centred on the origin are moved onto their canvas
 * with `place`. The build merges the map with its other drawings and picks images by key.
 */
import { blur, circle, image, path, place, repeat, round } from './svg.mjs';

/** A ring of circles. Irregular distances and sizes keep the ring from looking like a flower. */
const lobes = (count, reach, size, fill) =>
  repeat(count, i => {
    // Uneven steps break the symmetry: with `count` 9 the first angles are 0, 45.2, 90.4 and 120
    // degrees, and odd circles sit 12% nearer the centre.
    const [turn, far] = [(2 * Math.PI * (i + 0.13 * (i % 3))) / count, reach * (1 - 0.12 * (i % 2))];
    return circle(far * Math.cos(turn), far * Math.sin(turn), size * (1 - 0.16 * (i % 3)), fill);
  });

const fire = [
  circle(0, 0, 146, round('#ffb02e00@40', '#ff7a1f66@72', '#ff5a1000')),
  lobes(9, 78, 50, round('#ffc24a', '#f4681c@70', '#d63a12')),
  lobes(7, 48, 46, round('#fff0a0', '#ffc43a@60', '#f98a20')),
  circle(0, 0, 58, round('#ffffff', '#fff6c8@55', '#ffd95c')),
].join('');

const puff = [
  lobes(8, 40, 28, round('#fffaf0', '#e9dcc6@60', '#c3b196')),
  circle(-4, -6, 44, round('#fffdf8', '#f6ecdc@70', '#efe2cb00')),
].join('');

/** The flame below the rocket, white at the nozzle and red at the tip. */
const flame = [
  path('M-62 0C-92 90 -40 190 0 330C40 190 92 90 62 0Z', '#ff5a1f99', blur(9)),
  path('M-46 0C-70 80 -30 160 0 270C30 160 70 80 46 0Z', '#ff9a2a', blur(4)),
  path('M-30 0C-44 60 -18 120 0 196C18 120 44 60 30 0Z', '#ffe27a', blur(3)),
  path('M-16 0C-22 36 -8 74 0 116C8 74 22 36 16 0Z', '#ffffff', blur(2)),
].join('');

/** Parts of the bomb and rocket effects. */
export const blasts = {
  'ui/blast/fire': image(300, 300, place(150, 150, 1, fire)),
  'ui/blast/puff': image(144, 144, place(72, 72, 1, puff)),
  'ui/blast/flame': image(200, 360, place(100, 10, 1, flame)),
  'ui/blast/wave': image(
    400,
    400,
    circle(200, 200, 196, round('#ffffff00@74', '#fff6d0e6@90', '#ffffff00')),
    { scale: 0.6 },
  ),
  'ui/blast/flash': image(
    600,
    600,
    place(
      300,
      300,
      1,
      repeat(10, i => {
        // Ten rays at 36 degree steps close the circle. Long ones end 10 short of the canvas edge,
        // and the glow added afterwards covers their blunt inner ends.
        const far = i % 2 ? 200 : 290;
        return path(`M0 ${-far}L16 -40L-16 -40Z`, '#fff8dc', `transform="rotate(${i * 36 + 8})" ${blur(3)}`);
      }) + circle(0, 0, 170, round('#ffffff', '#ffffff@30', '#fff4c0cc@50', '#ffe07a00')),
    ),
    { scale: 0.5 },
  ),
};
