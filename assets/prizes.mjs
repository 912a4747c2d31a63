import { circle, down, path, picture, place, repeat, round } from './svg.mjs';

const star = (r, inner = 0.5) =>
  `M${Array.from({ length: 10 }, (_, i) => {
    const [d, a] = [i % 2 ? r * inner : r, (i * Math.PI) / 5 - Math.PI / 2];
    return `${(d * Math.cos(a)).toFixed(2)} ${(d * Math.sin(a)).toFixed(2)}`;
  }).join('L')}Z`;

/** What stands round rewards. */
export const prizes = _icon => ({
  'ui/glow': picture(400, 400, circle(200, 200, 200, round('#fff3b0f2', '#ffd95c80@35', '#ffc94000')), {
    scale: 0.5,
  }),
  'ui/rays': picture(
    800,
    800,
    place(
      400,
      400,
      1,
      repeat(12, i =>
        path('M0 0L-52 -400H52Z', round('#fff3b0cc', '#ffe07a00'), `transform="rotate(${i * 30})"`),
      ),
    ),
    { scale: 0.5 },
  ),
  'ui/star': picture(
    80,
    80,
    place(
      40,
      42,
      1,
      path(
        star(36, 0.55),
        down('#fff3a0', '#ffae1f'),
        'stroke="#c9700f" stroke-width="4" stroke-linejoin="round"',
      ),
    ),
  ),
});
