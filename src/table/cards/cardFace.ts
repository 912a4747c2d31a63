/*
 * Maps the numbers of a card to pictures. CardViewBus turns num and color into names; the view
 * builds a path from each name and shows the picture once the loader hands it over. SmallCardView
 * keeps this flow and changes only the paths and the sprites that receive the rank.
 */
import { Component, type Picture, type Sprite } from '../../engine';
import { AutoBind, IResLoader, objectMgr } from '../../framework';
import { StateView } from '../../toolkit';
import { CardLayout, ICardModel, type ICardView, ICardViewBus } from './interfaces';

@AutoBind(ICardModel)
export class CardModel implements ICardModel {
  constructor(
    public num = 0,
    public color = 0,
  ) {}
}

/**
 * The index is the card's num, by which hands are sorted. JOKER has to stay last, because
 * getMaxNum takes the last index for the jokers.
 */
const ranks = ['3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A', '2', 'JOKER'];
const suits = ['方', '梅', '红', '黑', '小王', '大王'];
const inks = ['红色', '黑色'];

@AutoBind(ICardViewBus)
export class CardViewBus implements ICardViewBus {
  Process(card: ICardModel, view: ICardView): void {
    // Even colors get the first ink, odd ones the second. A num of 7 with color 3 gives 10黑色 and
    // 黑; 13 with color 4 gives JOKER红色 and 小王 in the joker layout.
    view.num = this.getNumName(card.num) + inks[card.color % 2];
    view.color = suits[card.color] ?? '';
    view.state = card.num === this.getMaxNum() ? CardLayout.Joker : CardLayout.Normal;
  }

  getMaxNum(): number {
    return ranks.length - 1;
  }

  getNumName(num: number): string {
    return ranks[num] ?? '';
  }
}

export class CardView extends Component implements ICardView {
  id = 0;
  numTxt!: Sprite;
  colors: Sprite[] = [];
  private face = '';
  private suit = '';

  /** The rank of the card, such as "10" or "K". */
  get rank(): string {
    // The pattern stops at the Chinese name of the ink, so 10黑色 yields 10. It also matches an
    // empty string, so the result is not null.
    return /^\w*/.exec(this.face)![0];
  }

  shows({ face, suit }: CardView): boolean {
    return this.face === face && this.suit === suit;
  }

  set num(face: string) {
    // Stored before the picture loads, so `rank` and `shows` do not depend on loading.
    this.face = face;
    load(this.numPath(face), picture => this.showNum(picture));
  }

  set color(suit: string) {
    this.suit = suit;
    load(this.suitPath(suit), picture => {
      for (const sprite of this.colors) sprite.picture = picture;
    });
  }

  set state(v: CardLayout) {
    const [layouts] = this.node.getAllBelow(StateView);
    if (layouts) layouts.state = v;
  }

  protected numPath(face: string): string {
    return `cards/number/${face}`;
  }

  protected suitPath(suit: string): string {
    return `cards/color/${suit}`;
  }

  protected showNum(picture: Picture): void {
    this.numTxt.picture = picture;
  }
}

export class SmallCardView extends CardView {
  /** The word "JOKER" on a joker. */
  specalNum!: Sprite;

  protected override numPath(face: string): string {
    // Ranks other than the joker share the pictures of the large cards.
    return face.includes('JOKER') ? `smallcards/num/${face}` : super.numPath(face);
  }

  protected override suitPath(suit: string): string {
    return `smallcards/color/${suit}`;
  }

  protected override showNum(picture: Picture): void {
    super.showNum(picture);
    this.specalNum.picture = picture;
  }
}

function load(path: string, show: (picture: Picture) => void): void {
  objectMgr.Single(IResLoader).LoadSpriteFrame(path, show);
}
