// Unused: keeps the top of a screen clear of the phone's notch.

import { Component, display, log, Pin, type SceneNode } from '../../../engine';

/** Moves the nodes at the top of a screen below the notch. */
export class NotchFitComp extends Component {
  /** Nodes that move down together with `toastView`. */
  offsetYNodeList: SceneNode[] = [];
  /** A node pinned to the top edge. Its margin reduces the distance that all nodes have to move. */
  toastView!: SceneNode;
  bground!: SceneNode;

  start(): void {
    const { x, y: below, width, height } = display.safe;
    const y = display.visible.height - below - height;
    log(`安全区域信息:x.${x},y.${y},w.${width},h.${height}`);
    const pin = this.toastView.get(Pin);
    if (y === 0 || pin?.top === undefined) return;
    const offset = y - pin.top;
    for (const node of [this.toastView, ...this.offsetYNodeList]) lower(node, offset);
    this.bground.height += 2 * offset;
  }
}

function lower(node: SceneNode, by: number): void {
  const pin = node.get(Pin);
  if (pin?.top !== undefined) pin.top += by;
  else node.position = { x: node.position.x, y: node.position.y - by };
}
