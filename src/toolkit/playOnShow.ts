import { ClipPlayer, Component, type Timer } from '../engine';
import { AnimView } from './animation';

/** Plays the animation of its node each time the node is shown. */
export class PlayOnEnable extends Component {
  onEnable(): void {
    this.node.get(AnimView)?.Play();
  }
}

/** Plays a clip each time its node is shown. */
export class AnimActivePlay extends Component {
  animName = '';

  onEnable(): void {
    this.node.get(ClipPlayer)?.play(this.animName);
  }
}

/** Plays an animation each time the node of this component is shown, optionally after a delay. */
export class SpineOnEnablePlay extends Component {
  animtionName = '';
  /** Delay before the clip starts, in seconds. */
  delayTime = 0;
  private pending?: Timer;

  onEnable(): void {
    this.pending?.stop();
    const play = () => this.node.get(ClipPlayer)?.play(this.animtionName);
    if (this.delayTime) this.pending = this.after(this.delayTime, play);
    else play();
  }
}
