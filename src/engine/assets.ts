import { clock } from './clock';
import { fetchFile } from './fetchFile';
import type { Prefab } from './prefab';
import { audio } from './sound';
import { fonts } from './textLayout';

/** The URL of a file, or a region of an atlas. */
export type AssetSource =
  | string
  | {
      readonly atlas: string;
      /** In pixels of the atlas. */
      readonly frame: Frame;
      /** In design units. */
      readonly size: readonly [width: number, height: number];
      /** Nine-slice border in design units. */
      readonly border?: Border;
    };

export type Frame = readonly [x: number, y: number, width: number, height: number];
export type Border = readonly [left: number, top: number, right: number, bottom: number];

const sources: Record<string, AssetSource> = {};
/** Replaces images in `sources` if the browser cannot decode their format. */
const substitutes: Record<string, AssetSource> = {};
const prefabs = new Map<string, Prefab>();
const pictures = new Map<string, Picture>();
const sounds = new Map<string, Sound>();

/**
 * False in unit tests, which download nothing. There, images have a default size, and sounds a default
 * length.
 */
const browser = typeof document !== 'undefined';

/** An image file or a region of an atlas. The size of a region is known before the atlas has loaded. */
export class Picture {
  private file?: ImageBitmap;

  constructor(
    readonly path: string,
    private readonly remote = false,
  ) {}

  private get region() {
    const source = sources[this.path];
    return typeof source === 'object' ? source : undefined;
  }

  /** The decoded file, which may be a whole atlas. Undefined until the file has loaded. */
  get image(): ImageBitmap | undefined {
    this.file ??= this.region && atlases.get(this.region.atlas);
    return this.file;
  }

  get width(): number {
    return this.region?.size[0] ?? this.image?.width ?? (browser ? 0 : 100);
  }

  get height(): number {
    return this.region?.size[1] ?? this.image?.height ?? (browser ? 0 : 100);
  }

  get border(): Border | undefined {
    return this.region?.border;
  }

  /** The region of `image` to draw, in pixels. */
  get frame(): Frame {
    return this.region?.frame ?? [0, 0, this.image?.width ?? 0, this.image?.height ?? 0];
  }

  async load(): Promise<this> {
    if (!browser) return this;
    const source = sources[this.path];
    const file = this.region?.atlas ?? this.path;
    try {
      const address = this.remote || this.region ? file : addressOf(file);
      const download = () => (this.remote ? fetchImage(address) : beforeSounds(fetchImage(address)));
      this.file ??= await loadOnce(address, download, !this.remote);
      if (this.region) atlases.set(file, this.file);
    } catch (error) {
      if (this.region && error instanceof DOMException) Object.assign(sources, substitutes);
      if (sources[this.path] !== source) return this.load();
      if (!missing.has(file)) console.error(`Image "${file}" failed to load:`, error);
      missing.add(file);
      throw error;
    }
    return this;
  }
}

/** The loaded atlases, by URL. */
const atlases = new Map<string, ImageBitmap>();

/** Image files that failed to load. Each failure is logged only once, although the painter keeps retrying. */
const missing = new Set<string>();

export class Sound {
  /** Undefined until the sound has loaded. */
  buffer?: AudioBuffer;

  constructor(readonly path: string) {}

  /** In seconds. */
  get length(): number {
    return this.buffer?.duration ?? 1;
  }

  /** Downloads the sound. Does nothing before the player's first touch, which unlocks sound. */
  async load(): Promise<this> {
    if (audio.context) await this.fetch();
    return this;
  }

  async fetch(): Promise<void> {
    if (!browser) return;
    const address = addressOf(this.path);
    this.buffer ??= await loadOnce(address, () => fetchSound(address), true);
  }
}

/** The image at an asset path, for scene data. */
export function picture(path: string): Picture {
  return getOrCreate(pictures, path, () => new Picture(path));
}

/** Returns the sound at an asset path. Used in scene data. */
export function sound(path: string): Sound {
  return getOrCreate(sounds, path, () => new Sound(path));
}

function getOrCreate<T>(all: Map<string, T>, key: string, make: () => T): T {
  const value = all.get(key) ?? make();
  all.set(key, value);
  return value;
}

const loads = new Map<string, Promise<unknown>>();

/** Shares one download between simultaneous callers. If `keep` is true, later callers share it, too. */
function loadOnce<T>(address: string, load: () => Promise<T>, keep: boolean): Promise<T> {
  const running = loads.get(address) as Promise<T> | undefined;
  if (running) return running;
  const fresh = load();
  loads.set(address, fresh);
  const forget = () => loads.delete(address);
  fresh.then(() => keep || forget(), forget);
  return fresh;
}

/**
 * The game's images and fonts that are loading. Sounds wait for them, because a missing sound is less noticeable. They
 * do not wait for avatars, whose hosts may be slow.
 */
const urgent = new Set<Promise<unknown>>();

function beforeSounds<T>(load: Promise<T>): Promise<T> {
  urgent.add(load);
  const forget = () => urgent.delete(load);
  load.then(forget, forget);
  return load;
}

async function fetchImage(address: string): Promise<ImageBitmap> {
  return createImageBitmap(await fetchFile(address));
}

/** Decodes sounds. Unlike the context that plays sounds, the decoder works before the first touch. */
let decoder: BaseAudioContext | undefined;

async function fetchSound(address: string): Promise<AudioBuffer> {
  while (urgent.size > 0) {
    await Promise.allSettled(urgent);
    await new Promise<void>(done => clock.after(0, done)); // the next images may only be requested now
  }
  decoder ??= new OfflineAudioContext(1, 1, 48_000);
  return decoder.decodeAudioData(await (await fetchFile(address)).arrayBuffer());
}

/** Loads a font and lays out all text again. The last part of the path is the name of the font. */
async function fetchFont(path: string, address: string): Promise<FontFace> {
  const content = await (await fetchFile(address)).arrayBuffer();
  const face = new FontFace(path.slice(path.lastIndexOf('/') + 1), content);
  document.fonts.add(await face.load());
  fonts.version++;
  return face;
}

function addressOf(path: string): string {
  const source = sources[path];
  if (typeof source !== 'string') throw new Error(`There is no file for "${path}"`);
  return source;
}

async function load(path: string): Promise<unknown> {
  const prefab = prefabs.get(path);
  if (prefab) return prefab;
  const source = sources[path];
  if (!source) return picture(path).load();
  // If the atlas fails to load, the picture is still returned, without its pixels. The painter then requests
  // the atlas again.
  if (typeof source === 'object')
    return picture(path)
      .load()
      .catch(() => picture(path));
  const extension = /^data:(?:\w+\/)?(\w+)|\.(\w+)(?:[?#]|$)/.exec(source);
  switch (extension?.[1] ?? extension?.[2]) {
    case 'mp3':
    case 'mpeg':
    case 'ogg':
    case 'm4a':
    case 'webm':
      return sound(path).load();
    case 'json':
      return loadOnce(source, async () => JSON.parse(await (await fetchFile(source)).text()), true);
    case 'woff2':
      return loadOnce(source, () => beforeSounds(fetchFont(path, source)), true);
    default:
      return picture(path).load();
  }
}

export const assets = {
  /**
   * Registers assets by path. The paths have no file extension. If the browser cannot decode an image, all images
   * in `others` replace those in `more`.
   */
  mount(
    more: Readonly<Record<string, AssetSource>>,
    others: Readonly<Record<string, AssetSource>> = {},
  ): void {
    Object.assign(sources, more);
    Object.assign(substitutes, others);
  },

  addPrefab(path: string, prefab: Prefab): void {
    prefabs.set(path, prefab);
  },

  /** Loads the image, sound, prefab, parsed JSON or font at a path. */
  load<T = unknown>(path: string): Promise<T> {
    return load(path.replace(/\/spriteFrame$/, '')) as Promise<T>;
  },

  /** The paths in a folder and its subfolders. */
  list(path: string): string[] {
    return [...Object.keys(sources), ...prefabs.keys()].filter(each => each.startsWith(`${path}/`));
  },

  loadFolder<T = unknown>(path: string): Promise<T[]> {
    return Promise.all(assets.list(path).map(each => assets.load<T>(each)));
  },

  /** Loads an image from any URL, even without a file extension. */
  loadRemotePicture(url: string): Promise<Picture> {
    return new Picture(url, true).load();
  },
};
