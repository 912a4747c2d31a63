// Unused: registers binders with a class decorator. The game lists its binders in src/binders.ts instead.

import { type Class, log } from '../../engine';
import type { IBinder } from '../roles';

/** Class decorator: calls the functions when the class is defined. */
export function AttributeFunc(...funcs: (() => void)[]) {
  return (_type: Class<unknown>): void => {
    for (const func of funcs) func();
  };
}

/** Class decorator: passes the class to every function that is already registered in `AutoLoadMgr`. */
export function AutoLoad() {
  return (type: Class<unknown>): void => AutoLoadMgr.Run(type);
}

export class AutoLoadMgr {
  private static readonly funcs: ((target: Class<unknown>) => void)[] = [];

  static Regist(f: (target: Class<unknown>) => void): void {
    AutoLoadMgr.funcs.push(f);
  }

  static Run(target: Class<unknown>): void {
    for (const func of AutoLoadMgr.funcs) func(target);
  }
}

/** Collects the classes that are decorated with `AutoLoad` and have a `Bind` method. */
@AttributeFunc(() =>
  AutoLoadMgr.Regist(target => {
    if ('Bind' in target.prototype) BindMgr.AddLinker(target.prototype);
  }),
)
export class BindMgr {
  private static array: IBinder[] = [];

  static AddLinker(item: IBinder): void {
    BindMgr.array.push(item);
  }

  /** Runs the collected binders. A binder that has already run does not run again. */
  static Init(): void {
    const binders = BindMgr.array;
    BindMgr.array = [];
    for (const binder of binders) binder.Bind();
    log(binders);
  }
}
