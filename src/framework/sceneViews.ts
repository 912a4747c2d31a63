import { type Class, Component, stage } from '../engine';
import { objectMgr } from './container';

/** Registers another component of the same node under a view interface. */
export abstract class AJoinIn extends Component {
  protected abstract getInterfaceType(): Class<unknown>;
  protected abstract getImplementType(): Class<unknown>;

  start(): void {
    const component = this.node.get(this.getImplementType());
    if (component) objectMgr.AddToNewed(this.getInterfaceType(), component);
  }
}

/** Creates the base class of a `...Join`, as in `class SeatJoin extends joinIn(ISeatView, SeatView) {}`. */
export function joinIn<T>(interfaceType: Class<T>, implementType: Class<NoInfer<T>>) {
  return class extends AJoinIn {
    protected getInterfaceType = () => interfaceType;
    protected getImplementType = () => implementType;
  };
}

/** Base of singletons that implement a view interface by forwarding all calls to the scene component `v`. */
export abstract class ComponentProxy<T> {
  v?: T;

  constructor() {
    stage.onDestroyed(component => {
      if (component === this.v) this.v = undefined;
    });
  }
}

export class ProxyHelper {
  /** Makes the proxy bound to `type` forward its calls to `v`. */
  static AddTo<T>(type: Class<T>, v: NoInfer<T>): void {
    const proxy: unknown = objectMgr.Single(type);
    if (proxy instanceof ComponentProxy) proxy.v = v;
  }
}

export class ClearHelper {
  static ClearDestroyedComponent(cmp: unknown): boolean {
    return cmp instanceof Component && !cmp.alive;
  }
}

// Unregisters destroyed components, so that models are no longer written into them.
stage.onDestroyed(() => objectMgr.ClearObjects(ClearHelper.ClearDestroyedComponent));
