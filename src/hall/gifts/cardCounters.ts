/*
 * Keeps the player's number of card counters in one shared model and shows it in the views. A view
 * registers itself in start, and Process writes to the views that are registered at that moment
 * before it stores the count.
 */
import { Component, type Label } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IRecorderButton, IRecorderButtonBus, IRecorderButtonView } from './interfaces';

@AutoBind(IRecorderButton)
export class RecorderButton extends IRecorderButton {}

/** Stores and displays the number of card counters that the player owns. */
@AutoBind(IRecorderButtonBus)
export class RecorderButtonBus implements IRecorderButtonBus {
  Process({ count }: IRecorderButton): void {
    for (const view of objectMgr.GetNewedObjects(IRecorderButtonView)) view.recorderCount = `${count}`;
    objectMgr.Single(IRecorderButton).count = count;
  }
}

export class RecorderButtonView extends Component implements IRecorderButtonView {
  countLab!: Label;

  start(): void {
    objectMgr.AddToNewed(IRecorderButtonView, this);
  }

  set recorderCount(v: string) {
    this.countLab.text = v;
  }
}
