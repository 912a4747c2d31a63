import { type Class, Component, stage } from '../engine';
import { objectMgr } from './container';

/** Registers the view that is on the same node as this component. */
export abstract class AJoinIn extends Component {
  protected abstract getInterfaceType(): Class<unknown>;
  protected abstract getImplementType(): Class<unknown>;

  start(): void {
    const component = this.node.get(this.getImplementType());
    if (component) objectMgr.AddToNewed(this.getInterfaceType(), component);
  }
}

/** A short way to extend `AJoinIn`: `class SeatJoin extends joinIn(ISeatView, SeatView) {}`. */
export function joinIn<T>(interfaceType: Class<T>, implementType: Class<NoInfer<T>>) {
  return class extends AJoinIn {
    protected getInterfaceType = () => interfaceType;
    protected getImplementType = () => implementType;
  };
}

/** Base class for singletons that forward all calls to the scene component `v`. */
export abstract class ComponentProxy<T> {
  v?: T;

  constructor() {
    stage.onDestroyed(component => {
      if (component === this.v) this.v = undefined;
    });
  }
}

export class ProxyHelper {
  /** Sets the component to which the proxy for `type` forwards its calls. */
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

stage.onDestroyed(() => objectMgr.ClearObjects(ClearHelper.ClearDestroyedComponent));
