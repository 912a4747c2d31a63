import { Component, type Point, type SceneNode } from '../../engine';
import { AutoBind } from '../../framework';
import { IBoundaryBus, type IBoundaryView } from './interfaces';

/** The area in which a card is touched. */
export class BoundaryView extends Component implements IBoundaryView {
  boundary!: SceneNode;
  /** The corners, in their order round the area. */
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
    // Inside, a ray to the right crosses the outline an odd number of times.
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
