import { Afterglow, animate, Component, stopAnimations } from '../engine';

/** Opacity of what is there to this share: the next thing has come before one goes, so that the picture never dims. */
export const seen = (share: number) => 255 * Math.min(1, 2 * share);

/** Its node comes and goes softly. */
export class Softly extends Component {
  /** In seconds. */
  fadeIn!: number;
  fadeOut!: number;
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
    animate<Softly>(this).to({ presence: 1 }, this.fadeIn, 'quadOut').start();
    this.light();
  }

  onDisable(): void {
    this.glow(true);
    animate<Softly>(this)
      .to({ presence: 0 }, this.fadeOut)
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
