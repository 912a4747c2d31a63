/*
 * Draws the separate parts of the playing cards: paper, back, ranks, suits, court figures and
 * jokers. Fixed artwork is prepared when the module loads, and `cards` adds what depends on icons
 * and returns everything under its image name. No finished face is made here; `card` in
 * `backgrounds.mjs` shows how the parts are stacked, and it finds them by these exact names.
 */
import { blur, circle, down, image, path, place, rect, repeat, round, slant } from './svg.mjs';

const ranks = ['3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A', '2'];
const red = down('#e8402f', '#c4231a');
const black = down('#37455a', '#171d27');
const inks = { 红色: red, 黑色: black };

/** The symbols of the suits. Each is 100 units wide and high. */
const suits = {
  方: path('M50 3C58 20 74 39 91 50C74 61 58 80 50 97C42 80 26 61 9 50C26 39 42 20 50 3Z', red),
  红: path(
    'M50 95C38 78 5 60 5 32C5 16 17 6 29 6C39 6 47 12 50 21C53 12 61 6 71 6C83 6 95 16 95 32C95 60 62 78 50 95Z',
    red,
  ),
  黑: path(
    'M50 3C60 22 95 38 95 62C95 75 85 83 74 83C66 83 59 79 55 73C56 84 61 91 69 97H31C39 91 44 84 45 73C41 79 34 83 26 83C15 83 5 75 5 62C5 38 40 22 50 3Z',
    black,
  ),
  梅: path(
    'M50 4A22.5 22.5 0 0 1 67 41A22.5 22.5 0 1 1 55 70C56 83 61 91 69 97H31C39 91 44 83 45 70A22.5 22.5 0 1 1 33 41A22.5 22.5 0 0 1 50 4Z',
    black,
  ),
};

/**
 * The text is inserted as markup, and `y` is its baseline. Atlases are rendered without system
 * fonts, so a new Latin letter also has to be added to the heavy font in `build.mjs`.
 */
const letters = (text, x, y, size, fill, more = '') =>
  `<text x="${x}" y="${y}" font-family="Noto Sans SC Thin Black" font-size="${size}" text-anchor="middle" fill="${fill}" ${more}>${text}</text>`;

/** Draws the rank of a card. The 10 is squeezed horizontally and the Q vertically, so that both fit. */
function rank(text, ink) {
  // The digits of the 10 are placed separately, 38 apart. After scaling by .74 their centres are
  // at 14 and about 42, which is symmetrical in the width of 56.
  const glyph =
    text === '10' ? letters('1', 0, 0, 75, ink) + letters('0', 38, 0, 75, ink) : letters(text, 0, 0, 75, ink);
  if (text === '10') return image(56, 60, `<g transform="translate(14 57) scale(.74 1)">${glyph}</g>`);
  // Scaling happens around the baseline, before the move. The Q gets a higher baseline because its
  // tail hangs below it.
  return image(
    56,
    60,
    `<g transform="translate(28 ${text === 'Q' ? 50 : 57}) scale(1 ${text === 'Q' ? 0.88 : 1})">${glyph}</g>`,
  );
}

/**
 * Each letter has a fifth of the height, with its baseline at 86% of that slot. For height 190 the
 * baselines run from 32.7 to 184.7.
 */
const upright = (width, height, size, ink) =>
  image(
    width,
    height,
    repeat(5, i => letters('JOKER'[i], width / 2, ((i + 0.86) * height) / 5, size, ink)),
  );

/** Draws the jester on a joker card. `face` is an emoji. */
function jester(face, [left, middle, right], line) {
  const outline = `stroke="${line}" stroke-width="2" stroke-linejoin="round"`;
  const bell = (x, y) => circle(x, y, 8, round('#fff6c4', '#ffd257@50', '#e5921a'), outline);
  // The collar is drawn from the outside in, so that its folds overlap symmetrically.
  const ruff = [-3, 3, -2, 2, -1, 1, 0].map(i =>
    path(
      'M-13 0L-17 34L0 50L17 34L13 0Z',
      i % 2 ? left : right,
      `transform="translate(55 112) rotate(${i * 24})" ${outline}`,
    ),
  );
  // The order matters: the face covers the lower edges of the hat, and the band then hides the
  // seam. The face starts at 14 and is 82 wide, so its centre is 55, the axis of the collar and
  // the top bell.
  return [
    ...ruff,
    path('M30 86C26 44 4 36 9 74C-8 34 22 6 52 52Z', left, outline),
    path('M80 86C84 44 106 36 101 74C118 34 88 6 58 52Z', right, outline),
    path('M27 78C26 44 44 34 55 12C66 34 84 44 83 78Z', middle, outline),
    place(14, 58, 82 / 32, face),
    path('M17 86C36 68 74 68 93 86L91 72C72 54 38 54 19 72Z', down('#ffe58f', '#f3a91c'), outline),
    bell(10, 76),
    bell(100, 76),
    bell(55, 11),
  ].join('');
}

/** The icon used as the figure on each court card. */
const court = { J: 'guard', Q: 'princess', K: 'prince' };

/**
 * Filtering the finished drawing also greys the emoji and the golden band and bells, which
 * `jester` colours the same for both jokers.
 */
const grey = body =>
  `<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter><g filter="url(#grey)">${body}</g>`;

const paper = [
  rect(3, 4, 194, 264, 24, '#00000059', blur(1.5)),
  rect(0.5, 0.5, 199, 267, 24, down('#e8d5b0', '#b8935c')),
  rect(2.5, 2.5, 195, 262, 22, down('#ffffff', '#ffffff@55', '#f8f0e0')),
].join('');

/**
 * The diamonds are 20 wide and high at a spacing of 20, so their corners touch. They extend past
 * the inner panel on purpose, and `back` clips them.
 */
const lattice = repeat(13, row =>
  repeat(9, column => {
    const [x, y] = [20 + column * 20, 14 + row * 20];
    return path(
      `M${x} ${y}l10 10l-10 10l-10 -10Z`,
      'none',
      'stroke="#f4c56a" stroke-opacity=".5" stroke-width="1.6"',
    );
  }),
);

const back = [
  paper,
  rect(10, 10, 180, 247, 16, down('#d23a2c', '#96170f')),
  `<clipPath id="inside"><rect x="16" y="16" width="168" height="235" rx="11"/></clipPath><g clip-path="url(#inside)">${lattice}</g>`,
  rect(16, 16, 168, 235, 11, 'none', 'stroke="#f4c56a" stroke-width="2.5"'),
  circle(100, 133.5, 47, '#a31c13'),
  circle(100, 133.5, 44, 'none', 'stroke="#f4c56a" stroke-width="3"'),
  `<text x="100" y="155" font-family="ZCOOL KuaiLe" font-size="60" text-anchor="middle" fill="${down('#fff0b8', '#f0b44a')}">禾</text>`,
].join('');

/** A small card back. The game writes the number of remaining cards on this image. */
const count = [
  rect(1, 2, 54, 74, 9, '#00000059'),
  rect(1, 1, 54, 73, 9, down('#fffaf0', '#e3c48f')),
  rect(4.5, 4.5, 47, 66, 6, down('#d23a2c', '#96170f')),
  rect(7.5, 7.5, 41, 60, 4, 'none', 'stroke="#f4c56a" stroke-opacity=".8" stroke-width="1.5"'),
].join('');

export function cards(icon) {
  const images = {
    'cards/face': image(200, 270, paper),
    'cards/back': image(200, 270, back),
    'cards/count': image(56, 76, count),
  };
  for (const [word, ink] of Object.entries(inks)) {
    for (const r of ranks) images[`cards/number/${r}${word}`] = rank(r, ink);
  }
  // Inside this loop `rank` is the letter and hides the function of that name.
  for (const [rank, person] of Object.entries(court)) {
    // At four times its size a 32-unit icon is 128 wide, so the shift by -8 crops 8 from either
    // side.
    images[`cards/court/${rank}`] = image(112, 120, place(-8, 0, 4, icon(person)));
  }
  const jokers = {
    小王: grey(
      jester(
        icon('winking-face'),
        [slant('#b9c0c9', '#6f7a88'), slant('#dfe3e8', '#8d97a5'), slant('#b9c0c9', '#6f7a88')],
        '#4b5563',
      ),
    ),
    大王: jester(
      icon('grinning-face-with-smiling-eyes'),
      [slant('#5cc3f2', '#1f6fc4'), slant('#ff7a55', '#c9261b'), slant('#5fd08c', '#178a4f')],
      '#7a2a12',
    ),
  };
  // The inks are swapped compared with `inks`: `JOKER黑色` is written in red and accompanies the
  // coloured 大王, and `JOKER红色` in black accompanies the grey 小王.
  const words = { 红色: black, 黑色: red };
  for (const [word, ink] of Object.entries(words)) {
    images[`cards/number/JOKER${word}`] = upright(40, 190, 42, ink);
    images[`smallcards/num/JOKER${word}`] = upright(14, 60, 14, ink);
  }
  for (const [suit, body] of Object.entries(suits)) {
    images[`cards/color/${suit}`] = image(100, 100, body);
    images[`smallcards/color/${suit}`] = image(30, 30, place(0, 0, 0.3, body));
  }
  // The small joker is cropped, not fitted: at 0.22 it is 39.6 high on a canvas of 30, which cuts
  // off the lower part of the collar.
  for (const [suit, body] of Object.entries(jokers)) {
    images[`cards/color/${suit}`] = image(110, 180, body);
    images[`smallcards/color/${suit}`] = image(30, 30, place(2, 0, 0.22, body));
  }
  return images;
}
