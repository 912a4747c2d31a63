import {
  Component,
  log,
  type Point,
  type Rect,
  type SceneNode,
  type Size,
  type Timer,
  type TouchInfo,
} from '../engine';

/**
 * A dark overlay with a rectangular hole. Four pieces surround the hole and block touches outside it. Each
 * piece is anchored at the edge that it shares with the hole.
 */
export class BlackHole extends Component {
  uNode!: SceneNode;
  dNode!: SceneNode;
  lNode!: SceneNode;
  rNode!: SceneNode;
  /** An image that rounds the corners of the hole. The image does not block touches. */
  corners!: SceneNode;
  colorOpcity = 50;

  private get pieces(): SceneNode[] {
    return [this.uNode, this.dNode, this.lNode, this.rNode];
  }

  setPos(worldPos: Point, { width, height }: Size): void {
    this.node.worldPosition = worldPos;
    this.uNode.position = { x: this.uNode.position.x, y: height / 2 };
    this.dNode.position = { x: this.dNode.position.x, y: -height / 2 };
    this.lNode.position = { x: -width / 2, y: this.lNode.position.y };
    this.rNode.position = { x: width / 2, y: this.rNode.position.y };
    this.lNode.height = height;
    this.rNode.height = height;
    this.corners.width = width;
    this.corners.height = height;
  }

  updateToBlackColor(): void {
    this.shade(this.colorOpcity);
  }

  updateToTransparent(): void {
    this.shade(0);
  }

  /** Makes the overlay transparent, and calls `cb` after a touch outside the hole. */
  setTransparentTouchEndOnceCB(cb: (touch: TouchInfo) => void): void {
    this.updateToTransparent();
    this.listen(touch => {
      cb(touch);
      log('弱引导');
    });
  }

  setBlackTouchEndCB(cb: (touch: TouchInfo) => void): void {
    this.updateToBlackColor();
    this.listen(cb);
  }

  removeTouchEndCB(): void {
    for (const piece of this.pieces) piece.off('up');
  }

  open(): void {
    this.node.active = true;
  }

  close(): void {
    this.node.active = false;
  }

  private shade(opacity: number): void {
    for (const node of [...this.pieces, this.corners]) node.opacity = opacity;
  }

  private listen(cb: (touch: TouchInfo) => void): void {
    this.removeTouchEndCB();
    for (const piece of this.pieces) piece.on('up', cb, true);
  }
}

/** Covers the whole screen except for one node. */
export class HollowOut extends Component {
  blackHole!: BlackHole;
  private size: Size = { width: 0, height: 0 };
  private _targetNode?: SceneNode;
  private placing?: Timer;

  /** Opens the hole over `node` after `delateTime` seconds, because the node may still be moving. */
  focusToNode(node: SceneNode, wh: Size | undefined, delateTime: number): void {
    if (!wh) return;
    this.size = wh;
    this._targetNode = node;
    this.cancelFocus();
    this.blackHole.setPos(node.worldPosition, { width: 0, height: 0 });
    this.placing = this.after(delateTime, () => this.blackHole.setPos(node.worldPosition, wh));
  }

  /** Moves the hole back over its target after the screen size has changed. */
  focusAgain(): void {
    if (this._targetNode) this.blackHole.node.worldPosition = this._targetNode.worldPosition;
  }

  cancelFocus(): void {
    this.placing?.stop();
  }

  /**
   * Returns the rectangle to cut out of the mask so that a node stays visible. The rectangle is in the mask's
   * local coordinates.
   */
  getCustomizeOutRect(nd: SceneNode): Rect {
    const { x, y } = this.node.toLocal(nd.worldPosition);
    const { width, height } = this.size;
    return { x: x - width / 2, y: y - height / 2, width, height };
  }

  updateToBlackColor(): void {
    this.blackHole.updateToBlackColor();
  }

  updateToTransparent(): void {
    this.blackHole.updateToTransparent();
  }

  setTransparentTouchEndOnceCB(cb: (touch: TouchInfo) => void): void {
    this.blackHole.setTransparentTouchEndOnceCB(cb);
  }

  open(): void {
    this.node.active = true;
  }

  close(): void {
    this.node.active = false;
  }
}
