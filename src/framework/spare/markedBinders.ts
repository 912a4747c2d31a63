// Spare: binders that a mark on their class would register. The order of those in use counts: src/binders.ts has it.

import { type Class, log } from '../../engine';
import type { IBinder } from '../roles';

/** Calls the functions when the marked class loads. */
export function AttributeFunc(...funcs: (() => void)[]) {
  return (_type: Class<unknown>): void => {
    for (const func of funcs) func();
  };
}

/** Hands the marked class to the functions that `AutoLoadMgr` knows by then. */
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

/** Knows the marked binders. */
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

  /** Runs each binder once. */
  static Init(): void {
    const binders = BindMgr.array;
    BindMgr.array = [];
    for (const binder of binders) binder.Bind();
    log(binders);
  }
}
