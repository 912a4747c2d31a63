// Unused: moves nodes down so that the phone's notch does not cover them.

import { Component, display, log, Pin, type SceneNode } from '../../../engine';

export class NotchFitComp extends Component {
  /** Nodes that move down by the same distance as `toastView`. */
  offsetYNodeList: SceneNode[] = [];
  /** The node that moves to the lower edge of the notch. */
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
