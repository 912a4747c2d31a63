/*
 * Draws two full-screen backgrounds on one shared green surface, the second with the title laid
 * over it.
 */
import { ink, picture, rect, round } from './svg.mjs';

const [width, height] = [1080, 2600];

const felt =
  rect(0, 0, width, height, 0, '#0a3d33') +
  `<ellipse cx="540" cy="1250" rx="980" ry="1380" fill="${round('#1c7f64', '#0f5a46@55', '#0a3d3300')}"/>`;

/**
 * The outline is painted before the fill, which covers its inner half, so 12 of its 24 units show.
 */
const title = `<text x="540" y="800" text-anchor="middle" font-family="ZCOOL KuaiLe" font-size="180" fill="${ink.cream}" stroke="${ink.brown}" stroke-width="24" stroke-linejoin="round" paint-order="stroke">青禾斗地主</text>`;

/** Full-screen pictures, each a file of its own. */
export const scenery = {
  'ui/table': picture(width, height, felt, { scale: 0.5 }),
  'ui/start': picture(width, height, felt + title, { scale: 0.5 }),
};
