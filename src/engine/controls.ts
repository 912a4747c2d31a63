import { Component } from './component';
import type { Sprite } from './drawables';
import type { Point } from './matrix';
import type { SceneNode } from './node';
import type { TouchInfo } from './touch';

/** Takes the touches on its node's rectangle. The hooks are for the touch dispatcher to call. */
export abstract class Control extends Component {
  /** The finger went down on it (true); it was lifted, left the node or was lost (false). */
  onPress?(pressed: boolean): void;
  /** Pressed and released over it; comes after all `up` listeners. */
  onTap?(touch: TouchInfo): void;
  /**
   * The finger moved, on this node or below it; innermost first, world points. True takes the touch over:
   * the others get `lost`, and all further moves come here, until `onPress(false)`.
   */
  onDrag?(from: Point, to: Point): boolean;
}

/** While pressed it is drawn 8 lower and at 0.96; the node's own values stay. */
export class Button extends Control {
  interactable = true;
  /** Handlers set in the data; they run before the `click` listeners. */
  clicks: ((touch: TouchInfo) => void)[] = [];
}

export class Toggle extends Control {
  checked = false;
  /** Shown while checked. */
  mark?: SceneNode;
}

/** Takes every touch on its rectangle, so that nothing behind gets one. */
export class TouchBlock extends Control {}

export class ProgressBar extends Component {
  bar?: Sprite;
  progress = 0;
}
