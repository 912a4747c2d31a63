import type { Picture, Sprite } from '../../engine';
import { IResLoader, objectMgr } from '../../framework';
import { CardView } from './cardFace';

/** J, Q and K show a person in place of the large suit. */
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
