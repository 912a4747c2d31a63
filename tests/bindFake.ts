import type { Class } from '../src/engine';
import { objectMgr } from '../src/framework';

/** Binds a contract to a fake with only the members that the test needs. */
export function bindFake<T>(type: Class<T>, members: Partial<T>): T {
  class Fake {
    constructor() {
      Object.assign(this, members);
    }
  }
  objectMgr.BindInterfaceImpl(type, Fake as new () => T);
  return objectMgr.Single(type);
}
