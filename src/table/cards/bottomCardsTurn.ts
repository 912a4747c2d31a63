import { animate, type Class, Component, type SceneNode } from '../../engine';
import { FromChildCollectionView, objectMgr } from '../../framework';
import { ActivableView, type AnimViewGroup } from '../../toolkit';
import { IHomeView } from '../round/interfaces';
import { RoundState } from '../round/roundState';
import { IConfig } from '../seats/interfaces';
import { Cards, CardsView } from './cardLists';
import { ICardsBus, ILastCardAnimBus, ILastCardAnimView, ILastCardsModel } from './interfaces';

@RoundState(ILastCardAnimBus)
export class LastCardAnimBus implements ILastCardAnimBus {
  private _isShowed = false;
  private _wereSecret = false;

  Clear(): void {
    this._isShowed = false;
    for (const view of this.views) view.Clear();
  }

  Play(): void {
    this._wereSecret = !this._isShowed;
    this.Show();
    for (const view of this.views) view.Play();
  }

  Show(): void {
    if (this._isShowed) return;
    this._isShowed = true;
    for (const view of this.views) view.Show();
  }

  PlayEnd(): void {
    for (const view of this.views) view.PlayEnd();
  }

  isShowed(): boolean {
    return this._isShowed;
  }

  wereSecret(): boolean {
    return this._wereSecret;
  }

  private get views(): readonly ILastCardAnimView[] {
    return objectMgr.GetNewedObjects(ILastCardAnimView);
  }
}

/** A face-down card that is revealed by hiding its back. */
export class LastCardAnim extends Component implements ILastCardAnimView {
  animNode!: SceneNode;

  Clear(): void {
    this.animNode.active = true;
  }

  Play(): void {
    this.after(0.5, () => {
      this.animNode.active = false;
    });
  }

  Show(): void {}

  PlayEnd(): void {}
}

const EDGE_ON = -90;

/** A card that turns over: the back rotates out of view, then the front rotates into view. */
export class LastCardShowAnim extends LastCardAnim {
  frontNode!: SceneNode;
  animTime = 0.5;
  /** Pause after the card's back has rotated out of view, in seconds. */
  pause = 0.1;

  override Clear(): void {
    this.animNode.angleY = 0;
    this.frontNode.angleY = EDGE_ON;
  }

  override Play(): void {
    const half = this.animTime / 2;
    animate(this.animNode)
      .to({ angleY: EDGE_ON }, half)
      .wait(this.pause)
      .call(() => animate(this.frontNode).to({ angleY: 0 }, half).start())
      .start();
  }

  override PlayEnd(): void {
    this.animNode.angleY = EDGE_ON;
    this.frontNode.angleY = 0;
  }
}

/** Whether the server has revealed the bottom cards. */
const isKnown = () => objectMgr.Single(ILastCardsModel).models.length > 0;

/** The large bottom cards. They turn over and then fly to a corner of the table. */
export class LastCardsAnimView extends FromChildCollectionView<LastCardAnim> implements ILastCardAnimView {
  anim?: AnimViewGroup;
  /** Delay before the cards fly to a corner of the table, in seconds. */
  delayTime = 0.5;
  flightTime!: number;

  start(): void {
    objectMgr.AddToNewed(ILastCardAnimView, this);
  }

  override Clear(): void {
    for (const card of this.cards()) card.Clear();
    this.anim?.Clear();
    const strip = this.node.getAllBelow(CardsView).find(view => view.node !== this.node);
    strip?.Clear();
  }

  Show(): void {
    if (isKnown()) for (const card of this.cards()) card.Play();
  }

  Play(): void {
    animate(this.node)
      .wait(this.delayTime)
      .call(() => this.anim?.Play())
      .wait(this.flightTime)
      .call(() => this.shrink())
      .start();
  }

  PlayEnd(): void {
    this.anim?.PlayEnd();
    if (isKnown()) for (const card of this.cards()) card.PlayEnd();
    this.shrink();
  }

  protected getItemViewType(): Class<LastCardAnim> {
    return LastCardAnim;
  }

  private cards(): readonly LastCardAnim[] {
    // The cached list may contain outdated card views.
    super.Clear();
    return this.array;
  }

  /** Replaces the large cards with a strip of small cards. */
  private shrink(): void {
    if (isKnown()) this.node.get(CardsView)?.Clear();
    const { models } = objectMgr.Single(ILastCardsModel);
    objectMgr.Single(ICardsBus).Process(new Cards(objectMgr.Single(IConfig).lastSmallCardId, models));
  }
}

/** Highlights the bottom cards that a peek item has revealed. */
export class LastCardSpineAnimView extends Component implements ILastCardAnimView {
  spine!: SceneNode;

  start(): void {
    objectMgr.AddToNewed(ILastCardAnimView, this);
  }

  Clear(): void {
    this.spine.active = false;
  }

  Show(): void {
    this.spine.active = true;
  }

  Play(): void {
    this.spine.active = false;
  }

  PlayEnd(): void {
    this.spine.active = false;
  }
}

/** Shows its node only while the home panel is hidden. */
export class LastCardActiveable extends ActivableView implements IHomeView {
  start(): void {
    objectMgr.AddToNewed(IHomeView, this);
  }

  override get active(): boolean {
    return !this.viewNode.active;
  }

  override set active(active: boolean) {
    this.viewNode.active = !active;
  }
}
