import { animate, Component, KeepVisible, stopAnimations } from '../engine';

/** Opacity for a presence of 0 to 1. Full from 0.5 on, so that a cross-fade does not dim the screen. */
export const opacityOf = (presence: number) => 255 * Math.min(1, 2 * presence);

/** Fades its node in when it is activated and out when it is deactivated. */
export class Fade extends Component {
  /** Durations in seconds. */
  fadeIn!: number;
  fadeOut!: number;
  /** Seconds before the node becomes visible. It blocks touches from the start. */
  delay = 0;
  private _presence = 0;

  /** Progress of the fade: 0 is hidden, 1 fully visible. */
  get presence(): number {
    return this._presence;
  }

  set presence(presence: number) {
    this._presence = presence;
    this.applyOpacity();
  }

  onEnable(): void {
    this.stopFade(false);
    animate<Fade>(this)
      .wait(this.presence > 0 ? 0 : this.delay)
      // The easing lets a node appear as fast as the one that it replaces disappears.
      .to({ presence: 1 }, this.fadeIn, 'quadOut')
      .start();
    this.applyOpacity();
  }

  onDisable(): void {
    this.stopFade(true);
    animate<Fade>(this)
      .to({ presence: 0 }, this.fadeOut)
      .call(() => this.stopFade(false))
      .start();
  }

  protected applyOpacity(): void {
    this.node.opacity = opacityOf(this.presence);
  }

  /** Stops the running fade. `staysVisible` keeps the deactivated node visible while it fades out. */
  private stopFade(staysVisible: boolean): void {
    stopAnimations(this);
    const keepVisible = this.node.get(KeepVisible) ?? this.node.add(KeepVisible);
    keepVisible.on = staysVisible;
  }
}

/** Also hides the siblings of its node while the node is visible. */
export class ExclusiveFade extends Fade {
  protected override applyOpacity(): void {
    super.applyOpacity();
    for (const other of this.node.parent?.children ?? [])
      if (other !== this.node) other.opacity = opacityOf(1 - this.presence);
  }
}
