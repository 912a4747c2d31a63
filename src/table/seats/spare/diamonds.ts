// Unused: displays how many gold ingots a player has, and how much they are worth in yuan.

import { Component } from '../../../engine';
import { AutoBind } from '../../../framework';
import { type IDiamond, type IDiamondView, IDiamondViewBus } from '../interfaces';

@AutoBind(IDiamondViewBus)
export class DiamondViewBus implements IDiamondViewBus {
  Process({ money, value }: IDiamond, view: IDiamondView): void {
    view.money = `${money}元`;
    view.value = `${value}`;
  }
}

/** Subclasses implement the setters. */
export class DiamondView extends Component implements IDiamondView {
  set value(_v: string) {
    throw new Error('Method not implemented.');
  }

  set money(_v: string) {
    throw new Error('Method not implemented.');
  }
}
