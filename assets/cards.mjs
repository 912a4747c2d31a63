import { blur, down, ink, path, picture, place, rect, repeat } from './svg.mjs';

const ranks = ['3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A', '2'];
const words = { 红色: ink.red, 黑色: ink.black };

/** Suits in a field of 100 x 100. */
const suits = {
  方: path('M50 4C60 22 74 38 90 50C74 62 60 78 50 96C40 78 26 62 10 50C26 38 40 22 50 4Z', ink.red),
  红: path(
    'M50 94C34 76 6 58 6 33C6 17 18 7 30 7C40 7 47 13 50 21C53 13 60 7 70 7C82 7 94 17 94 33C94 58 66 76 50 94Z',
    ink.red,
  ),
  黑: path(
    'M50 4C62 24 94 40 94 62C94 75 84 83 73 83C65 83 58 79 54 73C55 83 60 91 68 96H32C40 91 45 83 46 73C42 79 35 83 27 83C16 83 6 75 6 62C6 40 38 24 50 4Z',
    ink.black,
  ),
  梅: path(
    'M50 4A22 22 0 0 1 69 37A22 22 0 1 1 55 70C56 82 61 91 69 96H31C39 91 44 82 45 70A22 22 0 1 1 31 37A22 22 0 0 1 50 4Z',
    ink.black,
  ),
};

const letter = (text, x, y, size, fill, more = '') =>
  `<text x="${x}" y="${y}" font-family="Noto Sans SC Thin Black" font-size="${size}" text-anchor="middle" fill="${fill}" ${more}>${text}</text>`;

const rank = (text, colour) =>
  text === '10'
    ? picture(
        56,
        60,
        `<g transform="translate(28 0) scale(.72 1)">${letter(text, 0, 57, 76, colour, 'letter-spacing="-5"')}</g>`,
      )
    : picture(56, 60, letter(text, 28, 57, 76, colour));

const joker = colour =>
  picture(
    40,
    190,
    repeat(5, i => letter('JOKER'[i], 20, 32 + i * 38, 40, colour)),
  );

const jester = body => picture(110, 180, place(0, 35, 110 / 32, body));

export function cards(icon) {
  const pictures = {};
  for (const [word, colour] of Object.entries(words)) {
    for (const r of ranks) pictures[`cards/number/${r}${word}`] = rank(r, colour);
    pictures[`cards/number/JOKER${word}`] = joker(colour);
    pictures[`smallcards/num/JOKER${word}`] = picture(
      14,
      60,
      repeat(5, i => letter('JOKER'[i], 7, 12 + i * 12, 13, colour)),
    );
  }
  for (const [suit, body] of Object.entries(suits)) {
    pictures[`cards/color/${suit}`] = picture(100, 100, body);
    pictures[`smallcards/color/${suit}`] = picture(30, 30, place(0, 0, 0.3, body));
  }
  pictures['cards/color/大王'] = jester(icon('joker'));
  pictures['cards/color/小王'] = jester(`<g opacity=".6">${icon('joker')}</g>`);
  pictures['smallcards/color/大王'] = picture(30, 30, place(0, 0, 30 / 32, icon('joker')));
  pictures['smallcards/color/小王'] = picture(30, 30, place(0, 0, 30 / 32, icon('joker')));
  pictures['cards/face'] = picture(
    200,
    270,
    rect(3, 5, 194, 263, 24, '#00000059', blur(1.5)) +
      rect(1, 1, 198, 266, 24, '#c9a777') +
      rect(3, 3, 194, 262, 22, down('#ffffff', '#fdf8ee')),
  );
  pictures['cards/back'] = picture(
    200,
    270,
    rect(3, 5, 194, 263, 24, '#00000059', blur(1.5)) +
      rect(1, 1, 198, 266, 24, '#fff3dc') +
      rect(10, 10, 180, 248, 16, down('#c9362a', '#8f170f')),
  );
  return pictures;
}
