import { assets, type Picture, type Point, picture, type Sprite } from '../engine';
import { AutoBind } from './container';

export abstract class IResLoader {
  /** Loads an asset. Without `errcb`, a failure is only logged. */
  abstract Load<T>(path: string, callback: (asset: T) => void, errcb?: (error: unknown) => void): void;
  /** If the image is already in memory, `callback` is called immediately. */
  abstract LoadSpriteFrame(path: string, callback: (frame: Picture) => void): void;
  abstract LoadDir<T>(path: string, callback: (assets: T[]) => void): void;
  /**
   * Downloads an image and shows it in the sprite. If `autoFit` is true, the image is scaled to `tarW` by
   * `tarH` design units.
   */
  abstract downLoadSprite(img: Sprite, url: string, autoFit?: boolean, tarW?: number, tarH?: number): void;
  /** Restores the original image of a sprite. The result of a download in progress is discarded. */
  abstract resetSprite(img: Sprite): void;
}

@AutoBind(IResLoader)
export class ResLaoder implements IResLoader {
  /** The most recent download for each sprite. Older downloads are ignored, even if they finish later. */
  private readonly latest = new WeakMap<Sprite, Promise<Picture>>();
  private readonly originals = new WeakMap<Sprite, { picture?: Picture; scale: Point }>();

  Load<T>(path: string, callback: (asset: T) => void, errcb: (error: unknown) => void = console.error): void {
    assets.load<T>(path).then(callback, errcb).catch(console.error);
  }

  LoadSpriteFrame(path: string, callback: (frame: Picture) => void): void {
    const frame = picture(path);
    if (frame.image) callback(frame);
    else this.Load(path, callback);
  }

  LoadDir<T>(path: string, callback: (assets: T[]) => void): void {
    assets.loadFolder<T>(path).then(callback).catch(console.error);
  }

  downLoadSprite(img: Sprite, url: string, autoFit = true, tarW = 147, tarH = 147): void {
    if (!this.originals.has(img)) this.originals.set(img, { picture: img.picture, scale: img.node.scale });
    const request = assets.loadRemotePicture(url);
    this.latest.set(img, request);
    request.then(
      picture => {
        if (this.latest.get(img) !== request) return;
        if (autoFit) img.node.scale = { x: tarW / picture.width, y: tarH / picture.height };
        img.picture = picture;
      },
      () => {
        if (this.latest.get(img) === request) img.picture ??= img.fallback;
      },
    );
  }

  resetSprite(img: Sprite): void {
    this.latest.delete(img);
    const original = this.originals.get(img);
    if (!original) return;
    img.picture = original.picture;
    img.node.scale = original.scale;
  }
}
