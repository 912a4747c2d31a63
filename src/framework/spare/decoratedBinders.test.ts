/*
 * Checks that binders collected through the decorator run once, in definition order, and that a
 * class without `Bind` is skipped.
 */
import { expect, test } from 'vitest';
import { AutoLoad, BindMgr } from './decoratedBinders';

test('decorated binders run in the order in which they are defined', () => {
  const ran: string[] = [];
  const binder = (name: string) =>
    class {
      Bind(): void {
        ran.push(name);
      }
    };
  for (const type of [binder('first'), class {}, binder('second')]) AutoLoad()(type);
  BindMgr.Init();
  // The first call emptied the list, so this one runs nothing.
  BindMgr.Init();
  expect(ran).toEqual(['first', 'second']);
});
