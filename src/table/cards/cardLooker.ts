/*
 * Writes a count as text to the registered looker views. The number is not stored, so a view that
 * starts after a call shows nothing of it until the next one.
 */
import { Component, type Label } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { ICardLookerBus, ICardLookerView } from './interfaces';

export class CardLookerView extends Component implements ICardLookerView {
  countTxt!: Label;

  start(): void {
    objectMgr.AddToNewed(ICardLookerView, this);
  }

  set count(v: string) {
    this.countTxt.text = v;
  }
}

@AutoBind(ICardLookerBus)
export class CardLookerBus implements ICardLookerBus {
  Process(modle: number): void {
    for (const view of objectMgr.GetNewedObjects(ICardLookerView)) view.count = `${modle}`;
  }
}
