import { Picture } from './assets';
import { Component } from './component';
import { Sprite } from './drawables';
import type { SceneNode } from './node';
import { drawing } from './painter';
import { Prefab, Use } from './prefab';

/** All images that scene data refers to, including those in nested prefabs. */
export function picturesIn(
  data: unknown,
  found = new Set<Picture>(),
  seen = new Set<object>(),
): Set<Picture> {
  if (typeof data !== 'object' || data === null || seen.has(data)) return found;
  seen.add(data);
  if (data instanceof Picture) found.add(data);
  else if (Array.isArray(data) || data instanceof Prefab || data instanceof Use || isPlain(data)) {
    for (const value of Object.values(data)) picturesIn(value, found, seen);
  }
  return found;
}

/** All images that the node and its descendants show or can show later. */
export function picturesBelow(node: SceneNode): Set<Picture> {
  const found = new Set<Picture>();
  for (const component of node.getAllBelow(Component))
    picturesIn([component instanceof Sprite && component.picture, ...Object.values(component)], found);
  return found;
}

function isPlain(data: object): boolean {
  return Object.getPrototypeOf(data) === Object.prototype;
}

/** Loads an image and ignores failures, because a scene can start without the image. */
async function load(picture: Picture): Promise<void> {
  try {
    await picture.load();
    drawing.painter.prepare(picture);
  } catch {}
}

export async function loadAll(
  pictures: ReadonlySet<Picture>,
  progress?: (done: number, total: number) => void,
): Promise<void> {
  let done = 0;
  await Promise.all(
    [...pictures].map(async picture => {
      await load(picture);
      progress?.(++done, pictures.size);
    }),
  );
}

/** Loads images one after the other, so that the game keeps running smoothly. */
export async function loadInTurn(pictures: ReadonlySet<Picture>): Promise<void> {
  for (const picture of pictures) await load(picture);
}
