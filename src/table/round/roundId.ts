import { Component, type Label } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IRoundModel } from './interfaces';

@AutoBind(IRoundModel)
export class RoundId implements IRoundModel {
  value = '';
}

/** Displays the id of the round, so that players can quote it when they report a problem. */
export class ShowRound extends Component {
  roundTxt!: Label;

  update(): void {
    this.roundTxt.text = objectMgr.Single(IRoundModel).value;
  }
}
