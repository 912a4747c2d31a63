import { assets, device, log, type Picture, type Sprite, stage } from '../engine';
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

/** The wall clock. */
export class DateHelper {
  static GetTimestampMillionSecond(): number {
    return Date.now();
  }

  static GetTimestampSecond(): number {
    return DateHelper.GetTimestampMillionSecond() / 1000;
  }
}

/** Stopwatches by name, in milliseconds. */
export abstract class IDurationBus {
  abstract Start(mark: string): void;
  /** The time since `Start`, or 0 when the stopwatch does not run. */
  abstract End(mark: string): number;
}

@AutoBind(IDurationBus)
export class DurationBus extends IDurationBus {
  private readonly starts = new Map<string, number>();

  Start(mark: string): void {
    this.starts.set(mark, DateHelper.GetTimestampMillionSecond());
  }

  End(mark: string): number {
    const start = this.starts.get(mark);
    this.starts.delete(mark);
    return start === undefined ? 0 : DateHelper.GetTimestampMillionSecond() - start;
  }
}

export abstract class IDebugInfo {
  /** Removes the statistics display on phones. */
  abstract destroy(): void;
}

@AutoBind(IDebugInfo)
export class DebugInfo extends IDebugInfo {
  destroy(): void {
    const display = device.os === 'android' ? stage.find('PROFILER_NODE') : undefined;
    if (!display) return;
    display.destroy();
    log('close fps');
  }
}

export class KVPair {
  constructor(
    readonly key: string,
    readonly value: string,
  ) {}
}

/** Reports what players do. */
export abstract class IAnalizeEvent {
  abstract SetEvent(key: string, values: KVPair[]): void;
}
