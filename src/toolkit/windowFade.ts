import { Component, type SceneNode, stage } from '../engine';
import { Fade, opacityOf } from './fade';

/** All windows of the scene, from bottom to top. */
const windows = new Set<WindowFade>();
const hiddenBehind = new Set<HideBehindWindows>();

/**
 * Updates the opacity of all windows and backdrops. The screen behind the windows is always equally dark,
 * even if several windows are open or one window replaces another.
 */
function updateAll(): void {
  let coverage = 0;
  for (const { mask, dimming, content, presence, isPage } of [...windows].reverse()) {
    const total = Math.min(1, coverage + presence);
    mask.opacity = 255 * (1 - (1 - dimming * total) / (1 - dimming * coverage));
    content.opacity = (opacityOf(presence) * (isPage ? 255 : opacityOf(1 - coverage))) / 255;
    coverage = total;
  }
  for (const { node } of hiddenBehind) node.opacity = opacityOf(1 - coverage);
}

/**
 * Fades a window and its backdrop. If several windows are open, only the topmost window is visible. The fade-in
 * starts when all images and fonts of the window have loaded, so that it never appears empty or in parts.
 */
export class WindowFade extends Fade {
  /** The backdrop: a black node behind the window. */
  mask!: SceneNode;
  /** Opacity of the backdrop, from 0 to 1. */
  dimming = 0;
  content!: SceneNode;
  /** Marks a full-screen page. Pages stay visible when other windows open on top of them. */
  isPage = false;
  private isComplete = false;

  onLoad(): void {
    windows.add(this);
  }

  override onEnable(): void {
    if (this.isComplete) super.onEnable();
    else this.prepare();
  }

  /**
   * Loads the images and fonts, then starts the fade-in. If they have been loaded before, this happens before the next
   * frame. Otherwise, the screen would flicker when the window replaces another one.
   */
  private async prepare(): Promise<void> {
    this.ignoreTouches();
    this.mask.index = 1; // in front of the buttons, which are still invisible
    updateAll();
    await stage.loadContent(this.content);
    this.isComplete = true;
    this.mask.index = 0;
    if (this.node.shown) this.onEnable();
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
