import { build, Component, type Label, type Prefab } from '../engine';
import { AutoBind, ComponentProxy, objectMgr, ProxyHelper } from '../framework';
import { AnimView } from './animation';
import { type IAnimView, IToastBus, type IToastItemView, IToastView } from './interfaces';

/** Shows short messages that disappear by themselves. */
@AutoBind(IToastBus)
export class ToastBusEx implements IToastBus {
  Show(v: string): void {
    const item = objectMgr.Single(IToastView).New();
    item.str = v;
    item.anim?.Play();
  }
}

/** Forwards calls to the toast view in the scene. */
@AutoBind(IToastView)
export class ToastViewProxy extends ComponentProxy<IToastView> implements IToastView {
  New(): IToastItemView {
    if (!this.v) throw new Error("please add a 'ToastViewEx' game object to canvas");
    return this.v.New();
  }
}

/** Creates the toasts. A new toast covers the earlier ones. */
export class ToastViewEx extends Component implements IToastView {
  itemPrefab!: Prefab;

  onLoad(): void {
    ProxyHelper.AddTo(IToastView, this);
  }

  New(): IToastItemView {
    const node = build(this.itemPrefab);
    this.node.addChild(node);
    node.position = { x: 0, y: 0 };
    return node.get(ToastItemView)!;
  }
}

export class ToastItemView extends Component implements IToastItemView {
  txt!: Label;
  /** Maximum width; longer messages are wrapped. */
  widest = 0;

  set str(v: string) {
    this.txt.text = v;
    if (this.txt.node.width > this.widest) this.txt.wrap = this.widest;
  }

  get anim(): IAnimView | undefined {
    return this.node.get(AnimView);
  }
}
