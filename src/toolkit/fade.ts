import { animate, Component, IgnoreTouches, KeepVisible, stopAnimations, type Timer } from '../engine';

/**
 * Returns the opacity of a fading node. `presence` goes from 0 (hidden) to 1 (fully shown). The node is
 * opaque from 0.5 on, so that the background does not show through during a cross-fade.
 */
export const opacityOf = (presence: number) => 255 * Math.min(1, 2 * presence);

/** Fades its node in when the node is activated, and out when the node is deactivated. */
export class Fade extends Component {
  /** Duration of the fade-in, in seconds. */
  fadeIn!: number;
  /** Duration of the fade-out, in seconds. */
  fadeOut!: number;
  /** Seconds before the fade-in starts. The invisible node already blocks touches during this time. */
  delay = 0;
  /**
   * Seconds for which the node ignores touches after it has appeared. Such a touch was meant for whatever was there
   * before.
   */
  reactionTime = 0.35;
  private reaction?: Timer;
  private _presence = 0;

  /** Progress of the fade, from 0 (hidden) to 1 (fully visible). */
  get presence(): number {
    return this._presence;
  }

  set presence(presence: number) {
    this._presence = presence;
    this.applyOpacity();
  }

  onEnable(): void {
    this.ignoreTouches();
    this.stopFade(false);
    animate<Fade>(this)
      .wait(this.presence > 0 ? 0 : this.delay)
      // This easing starts fast, so that the screen does not flicker when one window replaces another.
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

  /** Starts the reaction time. Has to be called when something else appears on the node. */
  ignoreTouches(): void {
    const ignore = this.node.get(IgnoreTouches) ?? this.node.add(IgnoreTouches);
    ignore.on = this.reactionTime > 0;
    this.reaction?.stop();
    this.reaction = this.after(this.reactionTime, () => {
      ignore.on = false;
    });
  }

  protected applyOpacity(): void {
    this.node.opacity = opacityOf(this.presence);
  }

  private stopFade(staysVisible: boolean): void {
    stopAnimations(this);
    const keepVisible = this.node.get(KeepVisible) ?? this.node.add(KeepVisible);
    keepVisible.on = staysVisible;
  }
}

/** A fade that also hides the siblings of its node while the node is visible. */
export class ExclusiveFade extends Fade {
  protected override applyOpacity(): void {
    super.applyOpacity();
    for (const other of this.node.parent?.children ?? [])
      if (other !== this.node) other.opacity = opacityOf(1 - this.presence);
  }
}
