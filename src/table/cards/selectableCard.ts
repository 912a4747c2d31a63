import { Component, type SceneNode } from '../../engine';
import { CardView } from './cardFace';
import type { IBoundaryView, ICardSelectView } from './interfaces';
import { BoundaryView } from './touchArea';

/** A card of the own hand as the selection sees it. */
export class CardSelectView extends Component implements ICardSelectView {
  /** Shown over a highlighted card. */
  selectedNode!: SceneNode;
  /** What rises. */
  animNode!: SceneNode;
  moveY = 100;
  private _isApplyed = false;

  get id(): number {
    return this.node.get(CardView)!.id;
  }

  get boundary(): IBoundaryView {
    return this.node.get(BoundaryView)!;
  }

  get isSelected(): boolean {
    return this.selectedNode.active;
  }

  set isSelected(v: boolean) {
    this.selectedNode.active = v;
  }

  get isApplyed(): boolean {
    return this._isApplyed;
  }

  set isApplyed(v: boolean) {
    this._isApplyed = v;
    this.animNode.position = { ...this.animNode.position, y: v ? this.moveY : 0 };
  }
}
