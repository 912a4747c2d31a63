// Unused: an alternative to the identity form in realNameForm.ts.

import {
  app,
  type Button,
  Component,
  type EditBox,
  type Label,
  type SceneNode,
  type Timer,
  type Toggle,
} from '../../engine';
import { type IChecker, IdentityCkecker, NameChecker, ToggleChecker } from '../realNameForm';

export interface IToast {
  Show(text: string): void;
}

export class AToast extends Component implements IToast {
  Show(_text: string): void {
    throw new Error('Method not implemented.');
  }
}

/** A toast that disappears after `time` seconds. */
export class SimpleToastView extends AToast {
  view!: SceneNode;
  strTxt!: Label;
  time = 1;

  private hiding?: Timer;

  override Show(text: string): void {
    this.view.active = true;
    this.hiding?.stop();
    this.hiding = this.after(this.time, () => {
      this.view.active = false;
    });
    this.strTxt.text = text;
  }
}

export class ZendleView extends Component {
  view!: SceneNode;
  nameInput!: EditBox;
  identityInput!: EditBox;
  submit!: Button;
  isAgreeToggle!: Toggle;
  toastNode?: SceneNode;
  onVailed?: () => void;

  private checkers: IChecker[] = [];

  start(): void {
    this.checkers = [
      new ToggleChecker(this.isAgreeToggle),
      new NameChecker(this.nameInput),
      new IdentityCkecker(this.identityInput),
    ];
    this.submit.node.on('click', () => this.check());
  }

  show(): void {
    this.view.active = true;
  }

  hide(): void {
    this.view.active = false;
  }

  check(): void {
    if (!this.isPass()) return;
    this.onVailed?.();
    this.hide();
  }

  isPass(): boolean {
    const failed = this.checkers.find(checker => !checker.isVailed());
    if (failed) this.toastNode?.get(AToast)?.Show(failed.getError());
    return !failed;
  }
}

/** Base class for checks that involve several fields of the form. */
export abstract class AZendleViewChecker implements IChecker {
  constructor(protected readonly _view: ZendleView) {}

  abstract isVailed(): boolean;
  abstract getError(): string;
}

/** Shows a confirmation when the player has submitted a valid form. */
export class ZendleSuccView extends Component {
  view!: SceneNode;
  authView!: ZendleView;
  closeBtn!: Button;

  start(): void {
    this.authView.onVailed = () => {
      this.view.active = true;
    };
    this.closeBtn.node.on('click', () => {
      this.view.active = false;
      this.authView.hide();
    });
  }
}

/** When the player closes the form, explains why it is required and offers to quit the game. */
export class ZendleCloseView extends Component {
  view!: SceneNode;
  authView!: ZendleView;
  closeBtn!: Button;
  quitBtn!: Button;

  start(): void {
    this.closeBtn.node.on('click', () => {
      this.authView.hide();
      this.view.active = true;
    });
    this.quitBtn.node.on('click', () => app.end());
  }
}

/** Demonstrates how to use the identity form. */
export class ZendleTestShow extends Component {
  view!: ZendleView;
  tip!: SceneNode;

  start(): void {
    this.after(0.25, () => this.tip.get(AToast)?.Show('您的账号没有进行实名认证，\n请完成实名认证后重试'));
    this.after(0.5, () => this.view.show());
  }
}
