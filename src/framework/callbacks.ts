import { Remove } from './lists';

/** A list of callbacks. If a callback changes the list, the change takes effect immediately. */
abstract class Callbacks<A extends unknown[]> {
  private readonly values: ((...args: A) => void)[] = [];
  /** For each running `Invoke`, the index of the current callback. Calls to `Invoke` can be nested. */
  private readonly positions: { index: number }[] = [];

  Add(value: (...args: A) => void): void {
    this.values.push(value);
  }

  /** Removes the first occurrence of `value`. Returns false if the list does not contain it. */
  Remove(value: (...args: A) => void): boolean {
    const index = this.values.indexOf(value);
    if (index < 0) return false;
    this.values.splice(index, 1);
    for (const position of this.positions) if (index <= position.index) position.index--;
    return true;
  }

  Invoke(...args: A): void {
    const position = { index: 0 };
    this.positions.push(position);
    try {
      for (; position.index < this.values.length; position.index++) {
        const value = this.values[position.index]!;
        value(...args);
        this.afterCall(value);
      }
    } finally {
      Remove(this.positions, position);
    }
  }

  protected afterCall(_value: (...args: A) => void): void {}
}

export class Action extends Callbacks<[]> {
  private readonly onceFuncArr: (() => void)[] = [];

  /** Adds a callback that is removed after its first call. */
  Once(value: () => void): void {
    this.Add(value);
    this.onceFuncArr.push(value);
  }

  protected override afterCall(value: () => void): void {
    if (Remove(this.onceFuncArr, value)) this.Remove(value);
  }
}

export class Action1<T> extends Callbacks<[data: T]> {}

export class Action2<T, T1> extends Callbacks<[data: T, data1: T1]> {}
