import { Component, type SceneNode } from '../../engine';
import { AutoBind, IForeacher, joinIn, objectMgr, TypeHelper } from '../../framework';
import { ActivableView, AnimView, type MoveToTargetAnimView } from '../../toolkit';
import type { CardsView } from '../cards/cardLists';
import { laterInRound } from '../round/laterInRound';
import { type IToken, ITokenViewBus } from '../seats/interfaces';
import { TokenableView } from '../seats/places';
import { IMasterAnimView, type IMasterBusModel, IMasterView, IMasterViewBus } from './interfaces';

export function ShowMasterAnim({ token, isReInGame }: IMasterBusModel): void {
  if (isReInGame) return;
  for (const view of objectMgr.GetNewedObjects(IMasterAnimView)) {
    view.target = token.id;
    if (!view.anim) continue;
    TypeHelper.TryClear(view.anim);
    view.anim.Play();
  }
}

/** An image of the landlord that appears in the middle of the table and flies to the landlord's seat. */
export class MasterAnimView extends Component implements IMasterAnimView {
  /** The nodes that the image can fly to, one at each seat. */
  targets: SceneNode[] = [];
  moveto!: MoveToTargetAnimView;

  start(): void {
    objectMgr.AddToNewed(IMasterAnimView, this);
  }

  get anim(): AnimView | undefined {
    return this.node.get(AnimView);
  }

  set target(token: number) {
    const seats = objectMgr.Single(ITokenViewBus);
    const target = this.targets.find(node => seats.getToken(node) === token);
    if (target) this.moveto.target = target;
  }
}

/** Time until the image of the landlord reaches the landlord's seat, in seconds. */
const ARRIVAL_TIME = 1.5;

export function ShowMark({ token, isReInGame }: IMasterBusModel): void {
  const mark = () => objectMgr.Single(IForeacher).ModelForeachView(IMasterView, IMasterViewBus, token);
  if (isReInGame) mark();
  else laterInRound(ARRIVAL_TIME, mark);
}

@AutoBind(IMasterViewBus)
export class MasterViewBus implements IMasterViewBus {
  Process(modle: IToken, view: IMasterView): void {
    view.active = modle.id === view.id;
  }
}

/** A landlord mark at a seat or on a card. */
export class MasterView extends TokenableView implements IMasterView {
  get active(): boolean {
    return this.node.get(ActivableView)?.active ?? false;
  }

  set active(active: boolean) {
    const view = this.node.get(ActivableView);
    if (view) view.active = active;
  }
}

/** Shows the landlord's badge on the last card of a hand or play. */
export class CardsMasterView extends MasterView {
  cards!: CardsView;
  private marked = false;

  onLoad(): void {
    this.cards.onAdd.Add(() => this.mark());
    this.cards.onRemove.Add(() => this.mark());
  }

  override get active(): boolean {
    return this.marked;
  }

  override set active(active: boolean) {
    this.marked = active;
    this.mark();
  }

  private mark(): void {
    const { nodes } = this.cards;
    nodes.forEach((node, i) => {
      const badge = node.get(MasterView);
      if (badge) badge.active = this.marked && i === nodes.length - 1;
    });
  }
}

export class MasterViewJoinIn extends joinIn(IMasterView, MasterView) {}
