import { Afterglow, animate, Component, type SceneNode, stopAnimations } from '../engine';

/** In seconds. */
const ARRIVAL = 0.16;
const LEAVING = 0.14;
/** How much light windows take from what lies behind them. */
const DARK = 0.7;

/** Its node comes and goes softly. */
export class Softly extends Component {
  private share = 0;

  /** How much of it is there, from 0 to 1. */
  get presence(): number {
    return this.share;
  }

  set presence(share: number) {
    this.share = share;
    this.light();
  }

  onEnable(): void {
    this.glow(false);
    // Of two that follow each other, one comes as fast as the other goes.
    animate<Softly>(this).to({ presence: 1 }, ARRIVAL, 'quadOut').start();
    this.light();
  }

  onDisable(): void {
    this.glow(true);
    animate<Softly>(this)
      .to({ presence: 0 }, LEAVING)
      .call(() => this.glow(false))
      .start();
  }

  protected light(): void {
    this.node.opacity = seen(this.presence);
  }

  private glow(glows: boolean): void {
    stopAnimations(this);
    const afterglow = this.node.get(Afterglow) ?? this.node.add(Afterglow);
    afterglow.glows = glows;
  }
}

/** While it shows, its siblings are out of sight. */
export class Alone extends Softly {
  protected override light(): void {
    super.light();
    for (const other of this.node.parent?.children ?? [])
      if (other !== this.node) other.opacity = seen(1 - this.presence);
  }
}

/** Those of the scene, the upper ones last. */
const windows = new Set<Spotlight>();
const behind = new Set<Behind>();

/** Opacity of what is there to this share: the next thing has come before one goes, so that the picture never dims. */
const seen = (share: number) => 255 * Math.min(1, 2 * share);

/** However many windows are open, what lies behind is darkened once, and stays so while one follows another. */
function share(): void {
  let above = 0;
  for (const { mask, content, presence, isPage } of [...windows].reverse()) {
    const all = Math.min(1, above + presence);
    mask.opacity = 255 * (1 - (1 - DARK * all) / (1 - DARK * above));
    content.opacity = (seen(presence) * (isPage ? 255 : seen(1 - above))) / 255;
    above = all;
  }
  for (const { node } of behind) node.opacity = seen(1 - above);
}

/** On what a window shows and hides: of all windows only the uppermost is in sight. */
export class Spotlight extends Softly {
  /** Black, behind the window. */
  mask!: SceneNode;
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
