import { Component, type Point, type SceneNode } from '../../engine';
import { AutoBind } from '../../framework';
import { CardView } from './cardFace';
import { IBoundaryBus, type IBoundaryView, type ICardSelectView } from './interfaces';

/** Highlights and raises a card in the player's hand. */
export class CardSelectView extends Component implements ICardSelectView {
  /** An overlay that highlights the card while the player is dragging across cards to select them. */
  selectedNode!: SceneNode;
  /** The node that rises when the card is selected. */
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

/** Touch area of a card. */
export class BoundaryView extends Component implements IBoundaryView {
  boundary!: SceneNode;
  /** The four corners of the touch area, in order along its outline. */
  aNd!: SceneNode;
  bNd!: SceneNode;
  cNd!: SceneNode;
  dNd!: SceneNode;

  get min(): Point {
    const { worldPosition, width, height } = this.boundary;
    return { x: worldPosition.x - width / 2, y: worldPosition.y - height / 2 };
  }

  get max(): Point {
    const { worldPosition, width, height } = this.boundary;
    return { x: worldPosition.x + width / 2, y: worldPosition.y + height / 2 };
  }

  isInside({ x, y }: Point): boolean {
    const corners = [this.aNd, this.bNd, this.cNd, this.dNd].map(node => node.worldPosition);
    // A horizontal ray from a point inside the area crosses the outline an odd number of times.
    const crossed = corners.filter((a, i) => {
      const b = corners.at(i - 1)!;
      return a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x;
    });
    return crossed.length % 2 === 1;
  }
}

@AutoBind(IBoundaryBus)
export class BoundaryBus implements IBoundaryBus {
  PointIn(worldPos: Point, view: IBoundaryView): boolean {
    return view.isInside(worldPos);
  }
}
