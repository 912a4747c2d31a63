// Unused: the time until a gift can be claimed again, and the number of claims left.

import { Component, clock, type Label } from '../../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../../framework';
import { ICdViewBus, IcdBus, type IcdModel, IcdView } from './interfaces';

/**
 * Holds one model per gift id, counts its cooldown down by one each second and passes each change
 * on to the views.
 */
@AutoBind(IcdBus)
export class CdBus implements IcdBus {
  private readonly models: IcdModel[] = [];
  private readonly running = new Set<IcdModel>();

  Process(model: IcdModel): void {
    const own = this.find(model.id);
    // Changes the stored object in place, because a running timer holds on to that same object. If
    // 2 arrives while 3 is being counted down, the timer simply continues from 2.
    if (own) Object.assign(own, { cd: model.cd, times: model.times });
    else this.models.push(model);
    // The views are updated before the countdown is considered, so a model with a cooldown of 0 is
    // shown too.
    this.updateViews(own ?? model);
    this.countDown(own ?? model);
  }

  getleftCd(id: number): number {
    // An unknown id gives 0, the same as a cooldown that has run out; getleftTimes tells them
    // apart only if claims are left.
    return this.find(id)?.cd ?? 0;
  }

  getleftTimes(id: number): number {
    return this.find(id)?.times ?? 0;
  }

  private find(id: number): IcdModel | undefined {
    return this.models.find(model => model.id === id);
  }

  private updateViews(model: IcdModel): void {
    objectMgr.Single(IForeacher).Model(IcdView, IIdFilter, ICdViewBus, model);
  }

  private countDown(model: IcdModel): void {
    // Allows one timer per model. With a second one, the cooldown would drop by 2 each second.
    if (model.cd <= 0 || this.running.has(model)) return;
    this.running.add(model);
    const timer = clock.every(1, () => {
      model.cd--;
      if (model.cd <= 0) {
        timer.stop();
        // Without this, a later cooldown for the same gift would never start counting.
        this.running.delete(model);
      }
      this.updateViews(model);
    });
  }
}

@AutoBind(ICdViewBus)
export class CdViewBus implements ICdViewBus {
  Process({ id, cd, times }: IcdModel, view: IcdView): void {
    // Object.assign goes through the view's setters, which is how the labels get their new text.
    Object.assign(view, { id, cd, times });
  }
}

export class CdView extends Component implements IcdView {
  cdTxt?: Label;
  timesTxt?: Label;
  id = 0;

  start(): void {
    objectMgr.AddToNewed(IcdView, this);
  }

  set cd(v: number) {
    // The label is optional, so a gift can show the claims left without a cooldown.
    if (this.cdTxt) this.cdTxt.text = `${v}`;
  }

  set times(v: number) {
    if (this.timesTxt) this.timesTxt.text = `${v}`;
  }
}
