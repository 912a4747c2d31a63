/*
 * Draws each picture as layers of SVG markup, where a later layer covers an earlier one. The
 * ingot, the video symbol and the two packet layers are built once, when the module loads, while
 * `prizes` needs the caller's `icon` function to turn a name into a drawing. Icons are 32 units
 * wide, so a scale of 5 fills a 160 x 160 picture; the ingot, 160 x 120, is moved down by 20 to
 * stand in the middle of the same square. The boards and wheels are spread in first, so an entry
 * below them with the same name would replace theirs.
 */
import { cloud } from './backgrounds.mjs';
import { startButton } from './buttons.mjs';
import { blur, circle, down, image, path, place, rect, repeat, round, shadow, slant, star } from './svg.mjs';
import { wheels } from './wheel.mjs';
import { boards } from './windows.mjs';

/** A gold ingot, 160 x 120. */
const ingot = [
  path(
    'M8 40C4 34 10 26 18 28C34 34 50 46 80 46S126 34 142 28C150 26 156 34 152 40L128 96C124 106 116 110 106 110H54C44 110 36 106 32 96Z',
    slant('#ffe066', '#f7a11b@60', '#d9760f'),
    'stroke="#b5600a" stroke-width="3" stroke-linejoin="round"',
  ),
  path('M18 34C34 40 52 52 80 52S126 40 142 34L138 44C122 54 104 62 80 62S38 54 22 44Z', '#ffffff59'),
  `<ellipse cx="80" cy="34" rx="40" ry="27" fill="${round('#fff9c9', '#ffd84d@60', '#f0a01e')}" stroke="#b5600a" stroke-width="3"/>`,
  `<ellipse cx="70" cy="23" rx="16" ry="7" fill="#ffffffb3"/>`,
].join('');

/** The symbol for videos. It is white with a thin dark outline, like the captions beside it. */
const video = [
  rect(5, 5, 70, 58, 16, 'none', 'stroke="#5e2a08" stroke-opacity=".6" stroke-width="10"'),
  rect(5, 5, 70, 58, 16, '#5e2a0833', 'stroke="#fff" stroke-width="6"'),
  path('M31 20L56 34L31 48Z', '#fff', 'stroke="#fff" stroke-width="5" stroke-linejoin="round"'),
].join('');

/**
 * The curve sinks from y = 214 at the sides to y = 304 in the middle (a quarter of 214 plus three
 * quarters of 334). It runs 4 units below the top edge of the front layer, which reaches y = 300,
 * so the gold line, 3.5 units to either side, stays on the paper. The widening, faint black
 * strokes use the same curve but come before the paper. It hides their lower part, and what
 * remains above the edge shades whatever lies behind. The seal is centred on that lowest point of
 * the edge, so move them together.
 */
const mouth = 'M12 214C152 334 488 334 628 214';
/** A red packet in two layers. A slip of paper with the amount slides out from between the layers. */
const packet = {
  back: [
    shadow(12, 18, 616, 790, 44, 12),
    rect(10, 10, 620, 790, 44, down('#b3201a', '#8f140f')),
    path('M10 240V54Q10 10 54 10H586Q630 10 630 54V240Z', down('#c92a20', '#9c1712')),
  ].join(''),
  front: [
    repeat(6, i => path(mouth, 'none', `stroke="#000" stroke-opacity=".08" stroke-width="${12 + 5 * i}"`)),
    path(
      'M10 210C150 330 490 330 630 210V756Q630 800 586 800H54Q10 800 10 756Z',
      down('#f2493a', '#d92b22@50', '#b81c16'),
    ),
    path(mouth, 'none', `stroke="${down('#ffe9a8', '#f0b44a')}" stroke-width="7"`),
    ...[
      [205, 660, 1],
      [450, 530, 0.8],
      [478, 715, 0.7],
    ].map(([x, y, size]) =>
      place(
        x,
        y,
        size,
        path(cloud, 'none', 'stroke="#ffd98f" stroke-opacity=".22" stroke-width="6" stroke-linecap="round"'),
      ),
    ),
    circle(320, 306, 84, '#00000040', blur(4)),
    circle(320, 300, 82, down('#ffeaa0', '#eba22f')),
    circle(320, 300, 70, 'none', 'stroke="#c9781a" stroke-width="3"'),
    `<text x="320" y="334" text-anchor="middle" font-family="ZCOOL KuaiLe" font-size="92" fill="#b3260f">福</text>`,
  ].join(''),
};

/**
 * The text goes into the markup as it is, so it must not contain `&` or `<`. It is neither wrapped
 * nor shrunk: at about 48 units a character, the seven of the longer caption take about 336 of the
 * 366 units between the round ends of the inner plate, so a longer caption needs a smaller font or
 * a wider banner. The shadow ends at y = 96, which leaves 4 units for its blur.
 */
const banner = text =>
  image(
    460,
    100,
    [
      rect(2, 8, 456, 88, 44, '#00000059', blur(1.5)),
      rect(2, 2, 456, 90, 45, down('#ffe9a8', '#e0952f')),
      rect(8, 8, 444, 78, 39, down('#fffdf6', '#ffe7b5')),
      `<text x="230" y="64" text-anchor="middle" font-family="ZCOOL KuaiLe" font-size="48" fill="#b3260f">${text}</text>`,
    ].join(''),
  );

/** Images of rewards, and other images that are not needed at start-up. */
export const prizes = icon => ({
  ...boards,
  ...wheels,
  'ui/glow': image(400, 400, circle(200, 200, 200, round('#fff3b0f2', '#ffd95c80@35', '#ffc94000')), {
    scale: 0.5,
  }),
  'ui/rays': image(
    800,
    800,
    place(
      400,
      400,
      1,
      repeat(12, i => path('M0 0L-60 -390L60 -390Z', `url(#ray)`, `transform="rotate(${i * 30})"`)),
    ) +
      `<radialGradient id="ray" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="390"><stop offset=".1" stop-color="#ffe2a0" stop-opacity=".75"/><stop offset=".5" stop-color="#ffb347" stop-opacity=".34"/><stop offset="1" stop-color="#ff8f2e" stop-opacity="0"/></radialGradient>`,
    { scale: 0.5 },
  ),
  'ui/star': image(
    80,
    80,
    place(
      40,
      42,
      1,
      path(
        star(34, 0.55),
        down('#fff3a0', '#ffae1f'),
        'stroke="#c9700f" stroke-width="4" stroke-linejoin="round"',
      ),
    ),
  ),
  'ui/button/start': startButton,
  /** A white gradient, transparent at the top and opaque at the bottom. Scenes tint it with a dark colour. */
  'ui/shade': image(16, 96, rect(0, 0, 16, 96, 0, down('#ffffff00', '#ffffff@84')), {
    border: [4, 84, 4, 4],
  }),
  'ui/hole': image(
    96,
    96,
    path(
      'M0 0H96V96H0ZM46 0H50A46 46 0 0 1 96 46V50A46 46 0 0 1 50 96H46A46 46 0 0 1 0 50V46A46 46 0 0 1 46 0Z',
      '#000',
      'fill-rule="evenodd"',
    ),
    { border: [46, 46, 46, 46] },
  ),
  'ui/ingot': image(160, 120, ingot),
  'ui/video': image(80, 68, video),
  'ui/packet/back': image(640, 820, packet.back),
  'ui/packet/front': image(640, 820, packet.front),
  'gain/dailyItem/item1': image(160, 160, place(0, 0, 5, icon('red-envelope'))),
  'gain/itemSprite/item2': image(160, 160, place(0, 20, 1, ingot)),
  'gain/itemSprite/item3': image(160, 160, place(0, 0, 5, icon('abacus'))),
  'gain/itemSprite/item4': image(160, 160, place(0, 0, 5, icon('magnifying-glass-tilted-left'))),
  'guide/spriteFrame/startGameTips_0': banner('点这里开始打牌'),
  'guide/spriteFrame/startGameTips_1': banner('点这里继续'),
});
