import { Remove } from './lists';

/**
 * A list of callbacks that is walked live: what a callback adds is called in the same walk, what it
 * removes further on is not, and a removal never makes the walk skip anyone.
 */
abstract class Callbacks<A extends unknown[]> {
  private readonly values: ((...args: A) => void)[] = [];
  private readonly walks: { at: number }[] = [];

  Add(value: (...args: A) => void): void {
    this.values.push(value);
  }

  /** Takes out the first entry of `value`; tells whether there was one. */
  Remove(value: (...args: A) => void): boolean {
    const at = this.values.indexOf(value);
    if (at < 0) return false;
    this.values.splice(at, 1);
    for (const walk of this.walks) if (at <= walk.at) walk.at--;
    return true;
  }

  Invoke(...args: A): void {
    const walk = { at: 0 };
    this.walks.push(walk);
    try {
      for (; walk.at < this.values.length; walk.at++) {
        const value = this.values[walk.at]!;
        value(...args);
        this.called(value);
      }
    } finally {
      Remove(this.walks, walk);
    }
  }

  protected called(_value: (...args: A) => void): void {}
}

export class Action extends Callbacks<[]> {
  private readonly onceFuncArr: (() => void)[] = [];

  /** Adds a callback that leaves the list after its next call. */
  Once(value: () => void): void {
    this.Add(value);
    this.onceFuncArr.push(value);
  }

  protected override called(value: () => void): void {
    if (Remove(this.onceFuncArr, value)) this.Remove(value);
  }
}

export class Action1<T> extends Callbacks<[data: T]> {}

export class Action2<T, T1> extends Callbacks<[data: T, data1: T1]> {}
