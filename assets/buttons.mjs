/*
 * Draws the game's buttons, check box and switches by stacking plain shapes, from back to front,
 * when the module loads. `sliced` turns a palette from `colours` into a stretchable image by way
 * of `button`, while the other controls are composed directly. The build puts everything in
 * `buttons` into the start atlas, whereas `startButton` is a separate export.
 */
import { blur, circle, down, image, path, rect, shadow } from './svg.mjs';

const colours = {
  orange: { light: '#ffd054', deep: '#f5791d', edge: '#b8480c' },
  teal: { light: '#62cdbf', deep: '#2b918c', edge: '#16635f' },
  red: { light: '#ff7d5c', deep: '#d8301f', edge: '#8f170f' },
  brown: { light: '#d9a877', deep: '#a3683a', edge: '#6b3e1b' },
};

/** A button with a highlight at the top, a dark lower edge and a soft shadow. */
function button({ light, deep, edge }, width, height, radius) {
  // The body is smaller than the canvas to leave room for the shadow: at 120 x 104 it is 112 x 94,
  // with 4 free on both sides and 8 below.
  const [w, h] = [width - 8, height - 10];
  return [
    rect(6, 10, w - 4, h - 4, radius, '#00000059', blur(3)),
    rect(4, 2, w, h, radius, edge),
    rect(4, 2, w, h - 8, radius, down(light, deep)),
    rect(
      6.5,
      4.5,
      w - 5,
      h - 13,
      radius - 2.5,
      'none',
      `stroke="${down('#ffffffcc', '#ffffff00@55')}" stroke-width="3"`,
    ),
    rect(12, 8, w - 16, (h - 8) * 0.42, radius - 10, down('#ffffff66', '#ffffff0d')),
  ].join('');
}

/**
 * The borders must enclose the round corners. With radius 38 these end 42 from the sides, 40 from
 * the top and 46 from the bottom.
 */
const sliced = colour => image(120, 104, button(colours[colour], 120, 104, 38), { border: [46, 46, 46, 50] });

export const buttons = {
  'ui/button/orange': sliced('orange'),
  'ui/button/teal': sliced('teal'),
  'ui/button/red': sliced('red'),
  'ui/button/brown': sliced('brown'),
  'ui/close': image(
    100,
    100,
    [
      circle(50, 54, 42, '#00000066', blur(3)),
      circle(50, 48, 42, '#8f170f'),
      circle(50, 46, 41, down('#ff8a66', '#d3312a')),
      circle(50, 46, 37, 'none', 'stroke="#ffd98a" stroke-width="3"'),
      path('M36 32L64 60M64 32L36 60', 'none', 'stroke="#fff" stroke-width="10" stroke-linecap="round"'),
    ].join(''),
  ),
  'ui/check/box': image(64, 64, rect(6, 6, 52, 52, 14, '#fffdf8', 'stroke="#b98a52" stroke-width="4"')),
  'ui/check/tick': image(
    64,
    64,
    path(
      'M14 32L28 46L52 16',
      'none',
      'stroke="#2f9a52" stroke-width="11" stroke-linecap="round" stroke-linejoin="round"',
    ),
  ),
  'ui/switch/on': image(
    150,
    72,
    rect(2, 4, 146, 64, 32, down('#2f9a86', '#57c7a8')) +
      circle(114, 38, 28, '#0000004d', blur(2)) +
      circle(114, 35, 27, down('#ffffff', '#f3e2c3')),
  ),
  'ui/switch/off': image(
    150,
    72,
    rect(2, 4, 146, 64, 32, down('#b39c80', '#d2bd9f')) +
      circle(36, 38, 28, '#0000004d', blur(2)) +
      circle(36, 35, 27, down('#ffffff', '#f3e2c3')),
  ),
};

/**
 * The radii of the nested pills are half their heights, such as 79 for 158, so the ends stay
 * semicircles. Change both together.
 */
export const startButton = image(
  668,
  170,
  [
    shadow(10, 16, 648, 146, 73, 8),
    rect(4, 4, 660, 158, 79, down('#fff3b8', '#f6b73c@50', '#b9650f')),
    rect(12, 12, 644, 142, 71, '#a93a06'),
    rect(12, 12, 644, 131, 65.5, down('#ffc93f', '#fb8f1e@55', '#ee5f16')),
    path(
      'M40 62C52 34 70 22 96 22H572C598 22 616 34 628 62C560 82 430 90 334 90S108 82 40 62Z',
      down('#ffffffa6', '#ffffff14'),
    ),
    rect(17, 17, 634, 121, 60.5, 'none', `stroke="${down('#fff8d0', '#ffd98a00@60')}" stroke-width="3"`),
  ].join(''),
);
