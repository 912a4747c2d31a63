import { Component, type SceneNode } from '../engine';
import { Softly, seen } from './fading';

/** Those of the scene, the upper ones last. */
const windows = new Set<Spotlight>();
const behind = new Set<Behind>();

/** However many windows are open, what lies behind is darkened once, and stays so while one follows another. */
function share(): void {
  let above = 0;
  for (const { mask, dark, content, presence, isPage } of [...windows].reverse()) {
    const all = Math.min(1, above + presence);
    mask.opacity = 255 * (1 - (1 - dark * all) / (1 - dark * above));
    content.opacity = (seen(presence) * (isPage ? 255 : seen(1 - above))) / 255;
    above = all;
  }
  for (const { node } of behind) node.opacity = seen(1 - above);
}

/** On what a window shows and hides: of all windows only the uppermost is in sight. */
export class Spotlight extends Softly {
  /** Black, behind the window. */
  mask!: SceneNode;
  /** How much light that takes from what lies behind, 0 to 1; the same for all windows. */
  dark = 0;
  content!: SceneNode;
  /** Fills the screen: stays in sight when others open over it. */
  isPage = false;

  onLoad(): void {
    windows.add(this);
  }

  override onDisable(): void {
    // What was out of sight must not shine through as it goes.
    if (this.content.opacity === 0) this.presence = 0;
    super.onDisable();
  }

  onDestroy(): void {
    windows.delete(this);
    share();
  }

  protected override light(): void {
    share();
  }
}

/** Its node is out of sight while a window is open. */
export class Behind extends Component {
  onEnable(): void {
    behind.add(this);
    share();
  }

  onDisable(): void {
    behind.delete(this);
  }
}
