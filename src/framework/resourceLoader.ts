import { assets, type Picture, type Sprite } from '../engine';
import { AutoBind } from './container';

export abstract class IResLoader {
  /** Without `errcb` a failure is only logged. */
  abstract Load<T>(path: string, callback: (asset: T) => void, errcb?: (error: unknown) => void): void;
  abstract LoadSpriteFrame(path: string, callback: (frame: Picture) => void): void;
  abstract LoadDir<T>(path: string, callback: (assets: T[]) => void): void;
  /** Shows a picture from the network; `autoFit` scales the node so that it covers the target size. */
  abstract downLoadSprite(img: Sprite, url: string, autoFit?: boolean, tarW?: number, tarH?: number): void;
}

@AutoBind(IResLoader)
export class ResLaoder extends IResLoader {
  /** Answers may overtake each other: a sprite takes only the one to its latest request. */
  private readonly latest = new WeakMap<Sprite, Promise<Picture>>();

  Load<T>(path: string, callback: (asset: T) => void, errcb: (error: unknown) => void = console.error): void {
    assets.load<T>(path).then(callback, errcb).catch(console.error);
  }

  LoadSpriteFrame(path: string, callback: (frame: Picture) => void): void {
    this.Load(path, callback);
  }

  LoadDir<T>(path: string, callback: (assets: T[]) => void): void {
    assets.loadFolder<T>(path).then(callback).catch(console.error);
  }

  downLoadSprite(img: Sprite, url: string, autoFit = true, tarW = 147, tarH = 147): void {
    const request = assets.loadRemotePicture(url);
    this.latest.set(img, request);
    request
      .then(picture => {
        if (this.latest.get(img) !== request) return;
        if (autoFit) img.node.scale = { x: tarW / picture.width, y: tarH / picture.height };
        img.picture = picture;
      })
      .catch(console.error);
  }
}
