import { Picture } from './assets';
import { clock } from './clock';
import { drawing } from './painter';
import { Prefab, Use } from './prefab';

/** Seconds between the start of a scene and the loading of its remaining images. */
const LATER_PICTURES_DELAY = 0.5;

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

/** Loads the remaining images of a scene one after the other, so that the game keeps running smoothly. */
export function loadLater(scene: Prefab): void {
  clock.after(LATER_PICTURES_DELAY, async () => {
    for (const picture of picturesIn(scene)) await load(picture);
  });
}
