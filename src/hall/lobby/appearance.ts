import { Component, type SceneNode } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IViewVaryBaseCom, IViewVaryModel } from './interfaces';

@AutoBind(IViewVaryModel)
export class ViewVaryModel implements IViewVaryModel {
  private pattern = 0;

  get is_new_pattern(): number {
    return this.pattern;
  }

  set is_new_pattern(v: number) {
    this.pattern = v;
    for (const view of objectMgr.GetNewedObjects(IViewVaryBaseCom)) view.updateView();
  }
}

/** Switches a window between its old and its new appearance. */
export class ViewVaryBaseCom extends Component implements IViewVaryBaseCom {
  /** The nodes of the old and the new appearance, in that order. */
  ndList: SceneNode[] = [];

  onLoad(): void {
    objectMgr.AddToNewed(IViewVaryBaseCom, this);
  }

  start(): void {
    this.updateView();
  }

  updateView(): void {
    const shown = this.ndList[objectMgr.Single(IViewVaryModel).is_new_pattern];
    if (shown) for (const node of this.ndList) node.active = node === shown;
  }
}
