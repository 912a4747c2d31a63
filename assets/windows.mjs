/*
 * Draws window backgrounds, bars, frames and boards as SVG images and exports them in two tables
 * keyed by image name. Plain strings hold the larger drawings, and two helpers produce variants
 * that differ only in colour or line width. Every string ends up in the image function, which
 * finds the gradient and blur references in it and adds their definitions, so no drawing has to
 * declare its own.
 */
import { blur, circle, down, image, path, rect, round } from './svg.mjs';

/**
 * Used as a gradient stop in the panel and the bubble. As the middle one of three stops without
 * positions in the panel, it lands at 50%.
 */
const cream = '#fff3dc';

/**
 * The frame's corners end 10 + 40 = 50 units from the left, inside the border of 60 that the panel
 * is given below. A larger radius or offset has to stay within that border, or the curve would be
 * stretched.
 */
const panel = [
  rect(14, 18, 132, 132, 40, '#00000073', blur(6)),
  rect(10, 8, 140, 140, 40, down('#e9b96b', '#a8682c')),
  rect(16, 14, 128, 128, 34, down('#fffaf0', cream, '#fbe6c3')),
  rect(21, 19, 118, 118, 29, 'none', 'stroke="#ecc98f" stroke-width="2"'),
].join('');

/**
 * The narrower ellipse has the same height as the body, so it reads as a rib of a round lantern.
 * The tassels are open lines, hence no fill and only a stroke.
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

/** Images that many screens use, such as panels and progress bars. */
export const windows = {
  'ui/panel': image(160, 160, panel, { border: [60, 60, 60, 60] }),
  'ui/panel/inner': image(
    72,
    72,
    rect(1, 1, 70, 70, 24, '#f7dfb6') + rect(1, 1, 70, 70, 24, 'none', 'stroke="#e6bf85" stroke-width="2"'),
    { border: [30, 30, 30, 30] },
  ),
  'ui/ribbon': image(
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
  'ui/field': image(
    72,
    72,
    rect(1, 1, 70, 70, 18, '#fffdf8') +
      rect(1.5, 1.5, 69, 69, 18, 'none', `stroke="${down('#b98a52', '#e6c797')}" stroke-width="3"`),
    { border: [24, 24, 24, 24] },
  ),
  'ui/strip': image(72, 72, rect(0, 0, 72, 72, 36, '#06231dad'), { border: [35, 35, 35, 35] }),
  'ui/bar/track': image(
    36,
    36,
    rect(0, 0, 36, 36, 18, '#3d1d0a99') +
      rect(1, 1, 34, 34, 17, 'none', 'stroke="#ffe9c466" stroke-width="2"'),
    { border: [17, 17, 17, 17] },
  ),
  'ui/bar/fill': image(
    36,
    36,
    rect(4, 4, 28, 28, 14, down('#ffe27a', '#f98b1e')) + rect(9, 7, 18, 8, 4, '#ffffff80'),
    { border: [17, 17, 17, 17] },
  ),
  'ui/tip': image(
    80,
    80,
    rect(0, 0, 80, 80, 28, '#1f120af0') +
      rect(1, 1, 78, 78, 27, 'none', 'stroke="#ffd98a80" stroke-width="2"'),
    { border: [32, 32, 32, 32] },
  ),
  'ui/bubble': image(
    120,
    100,
    rect(6, 8, 108, 72, 26, '#0000004d', blur(3)) +
      path('M44 70L60 96L76 70Z', '#fffaf0') +
      rect(4, 2, 112, 74, 26, down('#ffffff', cream)),
    { border: [80, 32, 34, 56] },
  ),
  'ui/lantern': image(160, 206, lantern),
  'ui/shine': image(100, 100, path('M50 4H86L50 96H14Z', '#fff', blur(3))),
  'ui/dot': image(8, 8, rect(0, 0, 8, 8, 0, '#fff')),
  'ui/round': image(160, 160, circle(80, 80, 80, '#fff')),
  'ui/ring': image(
    168,
    168,
    circle(84, 84, 77, 'none', `stroke="${down('#ffe9a8', '#d98b2b')}" stroke-width="9"`) +
      circle(84, 84, 81, 'none', 'stroke="#8a4c14" stroke-width="2"') +
      circle(84, 84, 73, 'none', 'stroke="#8a4c14" stroke-width="2"'),
  ),
};

/**
 * Builds a stretchable board from a shadow, a rim, a face and an inner line. Rim and fill may be
 * colours or gradient references, since both are used as fills. Each layer is inset by 6 and loses
 * 6 of its radius, so the rim shows as an even band of 6 units. The rim's corners reach 46 units
 * from the left, within the border of 56.
 */
const boardOf = (rim, fill, line) =>
  image(
    160,
    160,
    rect(8, 12, 144, 144, 40, '#00000066', blur(4)) +
      rect(6, 4, 148, 148, 40, rim) +
      rect(12, 10, 136, 136, 34, fill) +
      rect(18, 16, 124, 124, 28, 'none', `stroke="${line}" stroke-opacity=".7" stroke-width="2.5"`),
    { border: [56, 56, 56, 56] },
  );

/**
 * A stroke is centred on the outline, so the rectangle is inset by half of the line, which is what
 * width stands for. With 3, it starts at 3, measures 90 and has a stroke of 6 that covers 0 to 6;
 * with 1.5, the stroke covers 0 to 3. The outer size therefore stays 96 for either value, and
 * tiles can be swapped without a shift. The 96 has to match the image size used below.
 */
const tile = (fill, edge, width) =>
  rect(
    width,
    width,
    96 - 2 * width,
    96 - 2 * width,
    24,
    fill,
    `stroke="${edge}" stroke-width="${2 * width}"`,
  );

/** Backgrounds for prizes, payments and offers. */
export const boards = {
  'ui/board': boardOf(down('#ffe9a8', '#c97d22'), down('#f4553f', '#c2231a'), '#ffcf7a'),
  'ui/board/quiet': boardOf(down('#e9f1f7', '#7d93a8'), down('#5f7c99', '#35506b'), '#c9d9e6'),
  /** Green glass in a gold frame, for the table. */
  'ui/plate': image(
    120,
    120,
    rect(6, 10, 108, 106, 32, '#0000004d', blur(3)) +
      rect(5, 4, 110, 108, 32, down('#ffe9a8', '#b9772a')) +
      rect(9, 8, 102, 100, 28, down('#1f8467', '#0d4a3b')) +
      rect(13, 11, 94, 46, 24, down('#ffffff33', '#ffffff05')),
    { border: [44, 58, 44, 48] },
  ),
  'ui/row': image(96, 96, tile(down('#fffdf6', '#fdeccb'), '#ecc98f', 1.5), { border: [34, 34, 34, 34] }),
  'ui/tier/on': image(96, 96, tile(down('#fff6d2', '#ffdf8c'), '#f0861d', 3), { border: [34, 34, 34, 34] }),
  'ui/tier/not': image(96, 96, tile('#fffaf0', '#e0c49a', 1.5), { border: [34, 34, 34, 34] }),
};
