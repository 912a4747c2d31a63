import { ClipPlayer, Component, type Timer } from '../engine';

/** Plays a clip of its node each time that comes to show. */
export class SpineOnEnablePlay extends Component {
  animtionName = '';
  /** In whole seconds. */
  delayTime = 0;
  private pending?: Timer;

  onEnable(): void {
    this.pending?.stop();
    const play = () => this.node.get(ClipPlayer)?.play(this.animtionName);
    if (this.delayTime) this.pending = this.after(this.delayTime, play);
    else play();
  }
}
