// Spare: a screen whose top makes room for a notch.

import { Component, display, log, Pin, type SceneNode } from '../../../engine';

/** Moves the top of a screen below the notch of the phone. */
export class NotchFitComp extends Component {
  /** Move down with the top. */
  offsetYNodeList: SceneNode[] = [];
  /** Hangs from the upper edge; its distance there is that of the content. */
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
