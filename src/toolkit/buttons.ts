import { type Button, type ClipPlayer, Component, Sprite } from '../engine';
import { Action } from '../framework';
import type { IOperationView } from './interfaces';

/** The click handlers of a button. Other code may replace `onClick`, for example to play a video first. */
export class ButtonAction {
  onClick = new Action();

  constructor(readonly button: Button) {
    button.node.on('click', () => this.onClick.Invoke());
  }
}

/** A button that can be disabled and greyed out. */
export class OperationView extends Component implements IOperationView {
  btn!: Button;
  private action?: ButtonAction;

  get onClick(): Action {
    this.action ??= new ButtonAction(this.btn);
    return this.action.onClick;
  }

  set clickable(v: boolean) {
    this.btn.interactable = v;
    for (const sprite of this.btn.node.getAllBelow(Sprite)) sprite.grey = !v;
  }
}

/** Animates a button while a reward is waiting. */
export class ButtonAniStateComp extends Component {
  skeletonAni!: ClipPlayer;
  currentAniName = '';

  play(): void {
    this.loop('animation2');
  }

  stop(): void {
    this.loop('animation1');
  }

  setAniState(play: boolean): void {
    if (play) this.play();
    else this.stop();
  }

  private loop(name: string): void {
    this.currentAniName = name;
    this.skeletonAni.set(name, true);
  }
}

/** Repeats a button's animation, with a pause after each run. */
export class IntervalLoopAni extends Component {
  btnAni!: ClipPlayer;
  /** Pause after each run of the animation, in seconds. */
  timeInterval = 0;

  onLoad(): void {
    this.btnAni.onComplete = () => this.after(this.timeInterval, () => this.replay());
  }

  private replay(): void {
    this.btnAni.paused = false;
    this.btnAni.set('animation', false);
  }
}
