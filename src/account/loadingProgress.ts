/*
 * Passes loading progress from its caller to the progress bars on screen. A view enters itself in
 * the list of objectMgr when it loads, and the processor writes the same ratio and percentage to
 * the views it finds there, so neither side holds a reference to the other. Progress that arrives
 * before a view has loaded is not kept for it.
 */
import { Component, type Label, log, type SceneNode, type Sprite } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { IAsscesLoadingProcesser, type IAssetsLoadingModel, IAssetsLoadingView } from './interfaces';

@AutoBind(IAsscesLoadingProcesser)
export class AsscesLoadingProcesser implements IAsscesLoadingProcesser {
  Process(model: IAssetsLoadingModel): void {
    for (const view of objectMgr.GetNewedObjects(IAssetsLoadingView)) {
      view.braRatio = Math.round(model.braRatio * 100) / 100;
      view.ratioText = Math.round(model.ratioText);
      // Progress also shows a hidden view, even without an earlier setActive(true).
      view.selfNode.active = true;
    }
  }

  setActive(active: boolean): void {
    log('setActive====>', active);
    for (const view of objectMgr.GetNewedObjects(IAssetsLoadingView)) view.selfNode.active = active;
  }
}

/** A progress bar with a percentage. Ignores the values 0 and `NaN`. */
export class AsscesLoadingView extends Component implements IAssetsLoadingView {
  bar!: Sprite;
  text!: Label;

  get selfNode(): SceneNode {
    return this.node;
  }

  set braRatio(ratio: number) {
    if (ratio) this.bar.filled = ratio;
  }

  set ratioText(percent: number) {
    if (percent) this.text.text = `${percent}%`;
  }

  onLoad(): void {
    objectMgr.AddToNewed(IAssetsLoadingView, this);
  }

  /**
   * Empties the label whenever the view is shown, because the setter skips 0 and would leave the
   * percentage of an earlier load standing.
   */
  onEnable(): void {
    this.text.text = '';
  }
}
