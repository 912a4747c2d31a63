import type { Picture, Sprite } from '../../engine';
import { IResLoader, objectMgr } from '../../framework';
import { CardView } from './cardFace';

/** Shows a picture of a person on every J, Q and K. */
export class CourtCardView extends CardView {
  big!: Sprite;
  person!: Sprite;

  protected override showNum(number: Picture): void {
    super.showNum(number);
    const court = /[JQK](?=.色$)/.exec(number.path)?.[0];
    this.big.node.active = !court;
    this.person.node.active = !!court;
    if (!court) return;
    objectMgr.Single(IResLoader).LoadSpriteFrame(`cards/court/${court}`, person => {
      this.person.picture = person;
    });
  }
}
