import type { Class } from '../src/engine';
import { objectMgr } from '../src/framework';

/** Binds a contract to the few members that a test asks for. */
export function bindFake<T>(type: Class<T>, members: Partial<T>): T {
  class StandIn {
    constructor() {
      Object.assign(this, members);
    }
  }
  objectMgr.BindInterfaceImpl(type, StandIn as new () => T);
  return objectMgr.Single(type);
}
