/*
 * Draws a prize wheel, its pointer and the sector that lights up, as layers of SVG shapes joined
 * from back to front. The wheel is built once as a string and used at two sizes.
 */
import { blur, circle, down, image, path, place, repeat, round, shadow, star } from './svg.mjs';

/**
 * Sectors take these colours in turn. With an odd number of sectors, two neighbours would share a
 * colour.
 */
const sectors = ['#fff3dc', '#ffd98f'];
/**
 * Each sector is drawn pointing up and then turned by a multiple of 60 degrees. Its corners follow
 * from the radius: 362 * sin 30° = 181 and 362 * cos 30° = 313.5.
 */
const wheel = [
  shadow(9, 13, 842, 842, 421, 10),
  circle(430, 430, 424, down('#f0503a', '#9c160e')),
  circle(430, 430, 418, 'none', `stroke="${down('#ffe9a8', '#d98b2b')}" stroke-width="8"`),
  repeat(24, i =>
    circle(
      430 + 394 * Math.sin((i * Math.PI) / 12),
      430 - 394 * Math.cos((i * Math.PI) / 12),
      11,
      i % 2 ? '#fffbe0' : '#ffc940',
      'stroke="#8f170f" stroke-width="2"',
    ),
  ),
  circle(430, 430, 372, '#8f170f'),
  place(
    430,
    430,
    1,
    repeat(6, i =>
      path(
        'M0 0L-181 -313.5A362 362 0 0 1 181 -313.5Z',
        sectors[i % 2],
        `transform="rotate(${i * 60})" stroke="#e0a25a" stroke-width="3"`,
      ),
    ),
  ),
  circle(430, 430, 362, round('#ffffff00@60', '#b3641e66')),
  circle(430, 434, 92, '#00000059', blur(4)),
  circle(430, 430, 90, down('#ffe9a8', '#d98b2b')),
  circle(430, 430, 78, down('#ff6a4a', '#b51f16')),
  place(
    430,
    432,
    1,
    path(
      star(46, 0.5),
      down('#fff3a0', '#ffae1f'),
      'stroke="#8f170f" stroke-width="3" stroke-linejoin="round"',
    ),
  ),
].join('');

/** The highlighted sector of the prize that was won. */
const won = path(
  'M-47 -81.4L-179 -310A358 358 0 0 1 179 -310L47 -81.4A94 94 0 0 0 -47 -81.4Z',
  round('#ff8a3c', '#e2382a@70', '#b81c16'),
  'stroke="#ffe27a" stroke-width="6" stroke-linejoin="round"',
);

/**
 * The tip points down, and the shadow comes first so that the body covers it.
 */
const pointer = [
  path('M60 150C24 98 10 80 10 56A50 50 0 0 1 110 56C110 80 96 98 60 150Z', '#00000059', blur(3)),
  path(
    'M60 146C24 94 10 76 10 54A50 50 0 0 1 110 54C110 76 96 94 60 146Z',
    down('#ff7a55', '#b51f16'),
    `stroke="${down('#fff0b8', '#e0952f')}" stroke-width="7"`,
  ),
  circle(60, 55, 22, round('#fffbe0', '#ffc940')),
].join('');

/**
 * The origin of the won sector is the wheel's centre, so it is moved to the middle of the bottom
 * edge.
 */
export const wheels = {
  'ui/wheel': image(860, 860, wheel),
  'ui/wheel/pointer': image(120, 156, pointer),
  'ui/wheel/won': image(366, 362, place(183, 362, 1, won)),
  'ui/wheel/small': image(150, 150, place(0, 0, 150 / 860, wheel)),
};
