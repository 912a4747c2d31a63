import { Component, type SceneNode } from '../engine';
import { Fade, opacityOf } from './fade';

/** The windows of the scene, the topmost last. */
const windows = new Set<WindowFade>();
const hiddenBehind = new Set<HideBehindWindows>();

/** Dims the background once for all open windows, and evenly while one window replaces another. */
function updateAll(): void {
  /** Total presence of the windows above the current one. */
  let above = 0;
  for (const { mask, dimming, content, presence, isPage } of [...windows].reverse()) {
    const total = Math.min(1, above + presence);
    mask.opacity = 255 * (1 - (1 - dimming * total) / (1 - dimming * above));
    content.opacity = (opacityOf(presence) * (isPage ? 255 : opacityOf(1 - above))) / 255;
    above = total;
  }
  for (const { node } of hiddenBehind) node.opacity = opacityOf(1 - above);
}

/** Fades a window and the dark mask behind it. Only the topmost of the open windows is visible. */
export class WindowFade extends Fade {
  /** Opaque black node behind the window. */
  mask!: SceneNode;
  /** How much the mask darkens the background, 0 to 1. Has to be the same for all windows. */
  dimming = 0;
  content!: SceneNode;
  /** A full-screen page, which stays visible when other windows open above it. */
  isPage = false;

  onLoad(): void {
    windows.add(this);
  }

  override onDisable(): void {
    // A window that was hidden behind others must not reappear while it fades out.
    if (this.content.opacity === 0) this.presence = 0;
    super.onDisable();
  }

  onDestroy(): void {
    windows.delete(this);
    updateAll();
  }

  protected override applyOpacity(): void {
    updateAll();
  }
}

/** Hides its node while a window is open. */
export class HideBehindWindows extends Component {
  onEnable(): void {
    hiddenBehind.add(this);
    updateAll();
  }

  onDisable(): void {
    hiddenBehind.delete(this);
  }
}
