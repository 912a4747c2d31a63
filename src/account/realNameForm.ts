import { Button, Component, type EditBox, type Label, type SceneNode, Sprite, type Toggle } from '../engine';
import { AutoBind, objectMgr, send } from '../framework';
import { IPopUpView, IToastBus } from '../toolkit';
import { AuthVerifyIdentity, IAuthPageView } from './interfaces';
import { type IChecker, IdentityCkecker, NameChecker, ToggleChecker } from './realNameChecks';

/** Asks who the player really is. */
export abstract class AuthPopView extends IPopUpView {}

export class AuthPageView extends Component {
  /** For a word about a fault; so far only the button tells. */
  tipNode?: SceneNode;
  tipLab?: Label;
  nameEdit!: EditBox;
  numEdit!: EditBox;
  toggle!: Toggle;

  private checkers: IChecker[] = [];

  start(): void {
    this.checkers = [
      new ToggleChecker(this.toggle),
      new NameChecker(this.nameEdit),
      new IdentityCkecker(this.numEdit),
    ];
  }

  isPass(): boolean {
    return this.checkers.every(checker => checker.isVailed());
  }
}

/** The form can be handed in as long as all of it is right. */
export class AuthCommitTri extends Component {
  commitBtn!: SceneNode;

  private page!: AuthPageView;

  start(): void {
    this.page = this.node.get(AuthPageView)!;
  }

  update(): void {
    this.setBtnState(this.page.isPass());
  }

  setBtnState(v: boolean): void {
    const button = this.commitBtn.get(Button);
    const sprite = this.commitBtn.get(Sprite);
    if (button) button.enabled = v;
    if (sprite) sprite.grey = !v;
  }

  openCommitAuthInfo(): void {
    const { nameEdit, numEdit } = this.page;
    send(AuthVerifyIdentity, { id_number: numEdit.text, name: nameEdit.text });
  }
}

@AutoBind(IAuthPageView)
export class AuthToast extends IAuthPageView {
  readonly toastTips = ['实名认证失败，请重新输入', '实名认证成功'];

  showToast(type: number): void {
    objectMgr.Single(IToastBus).Show(this.toastTips[type]!);
  }
}
