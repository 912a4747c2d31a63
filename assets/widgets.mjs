/*
 * Draws the buttons, panels, bars, switches and other small parts of the user interface as SVG
 * pictures, keyed by image name. Shapes are joined into one string from back to front, so a later
 * shape covers an earlier one. Pictures that have to stretch carry a border, and their rounded
 * corners and ornaments have to fit inside it; the others are meant for a fixed shape.
 */
import { blur, circle, down, path, picture, rect, round } from './svg.mjs';

/**
 * Shared by the panel and the speech bubble, where it serves as a gradient stop. It has to stay a
 * plain hex colour, because the reference to a gradient is built from its digits.
 */
const cream = '#fff3dc';

/**
 * The face runs from light at the top to deep at the bottom. The edge colour fills the whole shape
 * behind the face and shows only below it.
 */
const buttons = {
  orange: { light: '#ffd054', deep: '#f5791d', edge: '#b8480c' },
  teal: { light: '#62cdbf', deep: '#2b918c', edge: '#16635f' },
  red: { light: '#ff7d5c', deep: '#d8301f', edge: '#8f170f' },
  brown: { light: '#d9a877', deep: '#a3683a', edge: '#6b3e1b' },
};

/** Face, light upper lip, darker lower edge of 8 and a soft shadow. */
function button({ light, deep, edge }, width, height, radius) {
  // Leaves 4 units free on the left and right, 2 above and 8 below for the shadow. At 120 x 104
  // this gives w = 112 and h = 94: the edge shape ends at y = 96 and the face at y = 88, so a rim
  // of 8 stays visible.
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
 * A corner reaches 4 + 38 = 42 units from the left, inside the border of 46. The gloss ends at 8 +
 * 86 * 0.42, about 44, so it lies within the top slice and keeps its height when the button grows.
 */
const sliced = colour =>
  picture(120, 104, button(buttons[colour], 120, 104, 38), { border: [46, 46, 46, 50] });

/**
 * Shadow, wooden frame, cream face and a thin line. Each inset is also taken off the radius (40,
 * then 34 after 6 units, then 29 after 5 more), which keeps the curves parallel.
 */
const panel = [
  rect(14, 18, 132, 132, 40, '#00000073', blur(6)),
  rect(10, 8, 140, 140, 40, down('#e9b96b', '#a8682c')),
  rect(16, 14, 128, 128, 34, down('#fffaf0', cream, '#fbe6c3')),
  rect(21, 19, 118, 118, 29, 'none', 'stroke="#ecc98f" stroke-width="2"'),
].join('');

/**
 * The body spans y = 13 to 127 and overlaps both caps. It is drawn over the upper cap but under
 * the lower one, so the order of these shapes matters. The inner tassels end at 202 plus a round
 * tip of 2.5, just inside the height of 206.
 */
const lantern = [
  rect(50, 4, 60, 14, 5, '#f3b64a'),
  `<ellipse cx="80" cy="70" rx="76" ry="57" fill="${round('#ff9a4f', '#ee4b30@55', '#b91f17')}"/>`,
  `<ellipse cx="80" cy="70" rx="46" ry="57" fill="none" stroke="#ffcf7a" stroke-opacity=".5" stroke-width="3"/>`,
  rect(50, 122, 60, 14, 5, '#f3b64a'),
  path(
    'M64 136V190M75 136V202M85 136V202M96 136V190',
    'none',
    'stroke="#f3b64a" stroke-width="5" stroke-linecap="round"',
  ),
].join('');

/**
 * Some sizes depend on each other. The bar's fill is inset by 4 in the same 36 x 36 square as its
 * track, so both can be laid out with equal bounds. The switch knob sits 36 units from either end.
 * The bubble's tail spans x = 44 to 76, within the left border of 80, and so is not stretched.
 */
export const widgets = {
  'ui/button/orange': sliced('orange'),
  'ui/button/teal': sliced('teal'),
  'ui/button/red': sliced('red'),
  'ui/button/brown': sliced('brown'),
  'ui/panel': picture(160, 160, panel, { border: [60, 60, 60, 60] }),
  'ui/panel/inner': picture(
    72,
    72,
    rect(1, 1, 70, 70, 24, '#f7dfb6') + rect(1, 1, 70, 70, 24, 'none', 'stroke="#e6bf85" stroke-width="2"'),
    { border: [30, 30, 30, 30] },
  ),
  'ui/ribbon': picture(
    300,
    120,
    [
      path('M4 34H70V108H4L26 71Z', down('#c02a1d', '#8f170f')),
      path('M296 34H230V108H296L274 71Z', down('#c02a1d', '#8f170f')),
      path('M40 92L70 108V92ZM260 92L230 108V92Z', '#5e0d07'),
      rect(40, 10, 220, 84, 12, down('#ff6a4a', '#d3312a@50', '#b51f16')),
      rect(46, 16, 208, 72, 8, 'none', 'stroke="#ffd98a" stroke-width="2.5"'),
    ].join(''),
    { border: [90, 50, 90, 50] },
  ),
  'ui/field': picture(
    72,
    72,
    rect(1, 1, 70, 70, 18, '#fffdf8') +
      rect(1.5, 1.5, 69, 69, 18, 'none', `stroke="${down('#b98a52', '#e6c797')}" stroke-width="3"`),
    { border: [24, 24, 24, 24] },
  ),
  'ui/strip': picture(72, 72, rect(0, 0, 72, 72, 36, '#06231dad'), { border: [35, 35, 35, 35] }),
  'ui/bar/track': picture(
    36,
    36,
    rect(0, 0, 36, 36, 18, '#3d1d0a99') +
      rect(1, 1, 34, 34, 17, 'none', 'stroke="#ffe9c466" stroke-width="2"'),
    { border: [17, 17, 17, 17] },
  ),
  'ui/bar/fill': picture(
    36,
    36,
    rect(4, 4, 28, 28, 14, down('#ffe27a', '#f98b1e')) + rect(9, 7, 18, 8, 4, '#ffffff80'),
    { border: [17, 17, 17, 17] },
  ),
  'ui/tip': picture(
    80,
    80,
    rect(0, 0, 80, 80, 28, '#1f120af0') +
      rect(1, 1, 78, 78, 27, 'none', 'stroke="#ffd98a80" stroke-width="2"'),
    { border: [32, 32, 32, 32] },
  ),
  'ui/bubble': picture(
    120,
    100,
    rect(6, 8, 108, 72, 26, '#0000004d', blur(3)) +
      path('M44 70L60 96L76 70Z', '#fffaf0') +
      rect(4, 2, 112, 74, 26, down('#ffffff', cream)),
    { border: [80, 32, 34, 56] },
  ),
  'ui/close': picture(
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
  'ui/lantern': picture(160, 206, lantern),
  'ui/shine': picture(100, 100, path('M50 4H86L50 96H14Z', '#fff', blur(3))),
  'ui/dot': picture(8, 8, rect(0, 0, 8, 8, 0, '#fff')),
  'ui/check/box': picture(64, 64, rect(6, 6, 52, 52, 14, '#fffdf8', 'stroke="#b98a52" stroke-width="4"')),
  'ui/check/tick': picture(
    64,
    64,
    path(
      'M14 32L28 46L52 16',
      'none',
      'stroke="#2f9a52" stroke-width="11" stroke-linecap="round" stroke-linejoin="round"',
    ),
  ),
  'ui/switch/on': picture(
    150,
    72,
    rect(2, 4, 146, 64, 32, down('#2f9a86', '#57c7a8')) +
      circle(114, 38, 28, '#0000004d', blur(2)) +
      circle(114, 35, 27, down('#ffffff', '#f3e2c3')),
  ),
  'ui/switch/off': picture(
    150,
    72,
    rect(2, 4, 146, 64, 32, down('#b39c80', '#d2bd9f')) +
      circle(36, 38, 28, '#0000004d', blur(2)) +
      circle(36, 35, 27, down('#ffffff', '#f3e2c3')),
  ),
  'ui/round': picture(160, 160, circle(80, 80, 80, '#fff')),
  'ui/ring': picture(
    168,
    168,
    circle(84, 84, 77, 'none', `stroke="${down('#ffe9a8', '#d98b2b')}" stroke-width="9"`) +
      circle(84, 84, 81, 'none', 'stroke="#8a4c14" stroke-width="2"') +
      circle(84, 84, 73, 'none', 'stroke="#8a4c14" stroke-width="2"'),
  ),
};
