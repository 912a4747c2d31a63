import { cards } from './cards.mjs';
import { circle, down, image, path, place, rect, repeat, round } from './svg.mjs';
import { wordArt } from './wordArt.mjs';

const [width, height] = [1080, 2600];

/** One spiral of a stylised cloud. */
function curl(x, y, radius, side) {
  const points = Array.from({ length: 40 }, (_, i) => {
    const [turn, reach] = [Math.PI * (0.95 + (i / 39) * 2.9), radius * (1 - (i / 39) ** 0.8 * 0.82)];
    return `${(x + side * reach * Math.cos(turn)).toFixed(1)} ${(y + reach * Math.sin(turn)).toFixed(1)}`;
  });
  return `M${points.join('L')}`;
}

/** A stylised cloud made of straight lines and three spirals, about 300 x 130, centred at the origin. */
export const cloud = [
  curl(-66, 14, 36, 1),
  curl(0, 0, 50, 1),
  curl(74, 16, 34, -1),
  'M-102 18C-150 16 -150 52 -100 52H120C150 52 150 18 108 18M-150 70H20M52 70H170',
].join('');

const clouds = [
  [150, 300, 1.2],
  [850, 190, 0.9],
  [560, 560, 0.8],
  [960, 700, 1.15],
  [120, 880, 0.95],
  [700, 1010, 0.7],
  [930, 1240, 0.9],
  [210, 1330, 1.1],
  [620, 1540, 0.85],
  [960, 1720, 1.1],
  [140, 1800, 0.9],
  [560, 2010, 1.15],
  [900, 2200, 0.8],
  [180, 2300, 1.2],
  [700, 2440, 0.9],
];

/** The fibres of the felt. They also hide banding in the gradient of the felt. */
const grain = [
  '<filter id="grain" x="0" y="0" width="100%" height="100%">',
  '<feTurbulence type="fractalNoise" baseFrequency=".3 .2" numOctaves="1" seed="7"/>',
  '<feColorMatrix values="0 0 0 0 .8  0 0 0 0 1  0 0 0 0 .9  1 1 0 0 -.8"/></filter>',
  `<rect width="${width}" height="${height}" filter="url(#grain)" opacity=".08"/>`,
].join('');

const cloth = [
  rect(0, 0, width, height, 0, '#0a3b31'),
  `<ellipse cx="540" cy="1230" rx="1040" ry="1440" fill="${round('#1d7f63', '#177057@25', '#105a47@55', '#0a4135@85', '#0a3b3100')}"/>`,
  ...clouds.map(([x, y, size], i) =>
    place(
      x,
      y,
      i % 2 ? size : `${-size} ${size}`,
      path(cloud, 'none', 'stroke="#d6ffea" stroke-opacity=".05" stroke-width="6" stroke-linecap="round"'),
    ),
  ),
  grain,
].join('');

const hill = (y, lift, fill) =>
  path(
    `M0 ${y}C220 ${y - lift} 380 ${y + lift * 0.5} 600 ${y - lift * 0.4}S940 ${y - lift} 1080 ${y - lift * 0.2}V2600H0Z`,
    fill,
  );

/** Assembles a card from the images in `parts`, as the game does. */
function card(parts, number, suit) {
  const person = `cards/court/${number[0]}`;
  const print = number.startsWith('JOKER')
    ? [[`cards/color/${suit}`, 65, 65, 1]]
    : [
        [`cards/color/${suit}`, 14, 73, 0.44],
        person in parts ? [person, 80, 144, 1] : [`cards/color/${suit}`, 85, 135, 1],
      ];
  return [['cards/face', 0, 0, 1], [`cards/number/${number}`, 8, 8, 1], ...print]
    .map(([name, x, y, scale]) => place(x, y, scale, parts[name].svg))
    .join('');
}

/**
 * Draws a fan of five cards around the pivot `[x, y]`. `radius` is the distance from the pivot to the centre
 * of each card, and `step` is the angle between neighbouring cards in degrees.
 */
const fan = (parts, hand, [x, y], radius, step, scale) =>
  hand
    .map(([number, suit], i) => {
      const turn = `rotate(${(i - 2) * step}) translate(${-100 * scale} ${-radius - 135 * scale}) scale(${scale})`;
      return `<g transform="translate(${x} ${y}) ${turn}">${card(parts, number, suit)}</g>`;
    })
    .join('');

const lines = [
  ['青禾', 0, 145, 'green'],
  ['斗地主', 147, 232],
].map(([text, y, size, style]) => ({ y, ...wordArt(text, size, style) }));

/** The game's name. index.html and `sunrise` have to show it at the same position. */
export const logo = image(
  lines[1].width,
  lines[1].y + lines[1].height,
  lines.map(({ width, y, svg }) => place((lines[1].width - width) / 2, y, 1, svg)).join(''),
);

const hand = [
  ['A红色', '红'],
  ['2黑色', '黑'],
  ['10红色', '方'],
  ['8黑色', '梅'],
  ['J红色', '红'],
];

const oval = (rx, ry, more) => `<ellipse cx="540" cy="592" rx="${rx}" ry="${ry}" ${more}/>`;

/** The edge of the round table, seen from the player's seat. */
const edge = [
  oval(954, 586, 'fill="#3d1d0a" fill-opacity=".35"'),
  oval(950, 580, `fill="${down('#e9b06a', '#9c5a24@14')}"`),
  oval(932, 562, 'fill="#5a2c10"'),
  `<clipPath id="inside">${oval(930, 556, '')}</clipPath>`,
  `<g clip-path="url(#inside)">${place(0, -1408, 1, cloth)}${rect(0, 0, width, 592, 0, '#06251f33')}</g>`,
].join('');

/** The strongest cards in the game. */
const bestHand = [
  ['JOKER黑色', '大王'],
  ['JOKER红色', '小王'],
  ['2黑色', '黑'],
  ['2红色', '红'],
  ['A黑色', '梅'],
];

/** Images for the home panel. */
export const welcome = icon => ({
  'ui/fan': image(736, 368, fan(cards(icon), bestHand, [368, 557], 420, 15, 1)),
  'ui/edge': image(1080, 592, edge, { scale: 0.75 }),
});

export const felt = () => image(width, height, cloth, { scale: 0.5 });

/** The background during start-up and login. Most phones cut off its top and bottom. */
export function sunrise(icon) {
  const parts = cards(icon);
  const rim = (y, fill) => `<ellipse cx="540" cy="${y}" rx="980" ry="900" fill="${fill}"/>`;
  const body = [
    rect(0, 0, width, height, 0, down('#ff8f45', '#ffbf68@20', '#ffe6b0@40', '#fff6da@48')),
    place(
      540,
      1130,
      1,
      repeat(18, i =>
        path('M0 0L-74 -1600H74Z', round('#fffbe6d9', '#fff3c000'), `transform="rotate(${i * 20})"`),
      ),
    ),
    circle(540, 1130, 460, round('#fffdf0', '#fff3bfcc@50', '#fff1b800')),
    hill(1330, 110, down('#b4dfa0', '#6dbb84@30')),
    hill(1400, -90, down('#74c585', '#2f8f63@30')),
    place(45, 1030, 13.5, icon('woman-farmer')),
    place(610, 1030, 13.5, icon('farmer')),
    place(300, 905, 15.5, icon('person-with-skullcap')),
    rim(2222, round('#3d1d0a@96.5', '#3d1d0a00')),
    rim(2245, down('#6b3512', '#4a200a')),
    rim(2232, down('#e0a25a', '#8a4c1c@12')),
    rim(2260, '#5a2c10'),
    rim(2266, down('#1f8a6a', '#12604c@22', '#0b4437@45')),
    fan(parts, hand, [540, 1990], 428, 13, 1.2),
    place(30, 1600, 4.6, icon('red-envelope'), -14),
    place(890, 1560, 4.6, icon('money-bag')),
    place(150, 1700, 2.6, icon('coin'), 10),
    place(860, 1690, 2.6, icon('coin'), -12),
    place(945, 1700, 2.3, icon('coin')),
    place((width - logo.width) / 2, 425, 1, logo.svg),
  ].join('');
  return image(width, height, body, { scale: 0.75 });
}
