import { Control } from './controls';
import type { SceneNode } from './node';

/** Vertical scrolling of `content`, a child with anchor y 1 that hangs from the top edge; clips it. */
export class ScrollArea extends Control {
  content?: SceneNode;

  toTop(): void {}
  toBottom(): void {}
}
