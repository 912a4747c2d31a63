import { Picture } from './assets';
import { clock } from './clock';
import { drawing } from './painter';
import { Prefab, Use } from './prefab';

/** Seconds that a scene has for itself before its other pictures are loaded. */
const LATER_PICTURES_DELAY = 0.5;

/** All pictures that data names, those of nested prefabs included. */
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

/** A scene also shows without a picture that fails. */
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

/** What a scene did not wait for: one after the other, so that it runs on smoothly. */
export function loadLater(scene: Prefab): void {
  clock.after(LATER_PICTURES_DELAY, async () => {
    for (const picture of picturesIn(scene)) await load(picture);
  });
}
