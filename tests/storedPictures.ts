import { mkdirSync, writeFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { expect } from 'vitest';
import type { Point, SceneNode } from '../src/engine';

// Compares the game in a browser with pictures from an earlier version.

const folder = `${import.meta.dirname}/pictures`;

/** Receives the new picture and the difference if the game looks different. */
const output = 'dist/pictures';

/** Edge length of the blocks whose average colours are compared, in design units. */
const BLOCK = 10;
const [columns, rows] = [1080 / BLOCK, 1920 / BLOCK];

/**
 * Maximum difference between two blocks in a colour channel, from 0 to 255. Other browser versions and font
 * settings cause differences of up to 22, a wrong character in a text of size 34 or more at least 70. Wrong
 * characters in smaller text may go unnoticed.
 */
const TOLERANCE = 40;

/** The average colours of all blocks. Shrinking a picture while it loads would be less exact. */
const blocksOf = (picture: string | Buffer) =>
  sharp(picture).resize(columns, rows, { fastShrinkOnLoad: false }).removeAlpha().raw().toBuffer();

/** Returns the centres of the blocks that differ, in world coordinates. */
async function compare(picture: Buffer, stored: string): Promise<Point[]> {
  const [now, before] = await Promise.all([blocksOf(picture), blocksOf(stored)]);
  const blocks = new Set<number>();
  for (const [i, value] of now.entries())
    if (Math.abs(value - before[i]!) > TOLERANCE) blocks.add(Math.floor(i / 3));
  return [...blocks].map(block => ({
    x: ((block % columns) + 0.5) * BLOCK,
    y: (rows - Math.floor(block / columns) - 0.5) * BLOCK,
  }));
}

/** Returns the paths of the frontmost images and texts at these points. */
const nodesAt = (page: Page, points: Point[]) =>
  page.evaluate(points => {
    const frontmost = (node: SceneNode, point: Point): SceneNode | undefined => {
      if (!node.active || node.opacity === 0) return undefined;
      for (const child of [...node.children].reverse()) {
        const found = frontmost(child, point);
        if (found) return found;
      }
      const { width, height, anchor } = node;
      const { x, y } = node.toLocal(point);
      const [across, up] = [x / width + anchor.x, y / height + anchor.y];
      const isInside = across >= 0 && across <= 1 && up >= 0 && up <= 1;
      return isInside && node.components.some(part => 'color' in part) ? node : undefined;
    };
    const canvases = ['HallCanvas-used', 'GameCanvas_used'].map(name => window.engineDrive.find(name));
    const nodes = points.map(point => canvases.map(canvas => frontmost(canvas, point)).find(Boolean));
    return [...new Set(nodes.map(node => node?.path))];
  }, points);

/**
 * Compares the page with the stored picture, or replaces this picture if Vitest runs with `-u`. The game has
 * to be stopped.
 */
export async function checkPicture(page: Page, name: string): Promise<void> {
  const isRenewing = expect.getState().snapshotState.snapshotUpdateState === 'all';
  const stored = `${folder}/${name}.webp`;
  let picture = Buffer.alloc(0);
  let differences: Point[] = [];
  // Images and fonts may still be loading, so a difference only counts when the page no longer changes.
  for (let unchanged = 0; unchanged < 10; unchanged++) {
    await page.evaluate(() => window.engineDrive.frame(0));
    const latest = await sharp(await page.screenshot())
      .resize(540)
      .webp({ quality: 90 })
      .toBuffer();
    if (!isRenewing) {
      differences = await compare(latest, stored);
      if (!differences.length) return;
    }
    if (!latest.equals(picture)) unchanged = 0;
    picture = latest;
    await page.waitForTimeout(200);
  }
  if (isRenewing) {
    writeFileSync(stored, picture);
    return;
  }
  mkdirSync(output, { recursive: true });
  writeFileSync(`${output}/${name}.webp`, picture);
  await sharp(stored)
    .composite([{ input: picture, blend: 'difference' }])
    .toFile(`${output}/${name}-difference.webp`);
  const changed = await nodesAt(page, differences);
  expect.soft(changed, `"${name}" looks different at these nodes, see ${output}`).toEqual([]);
}
