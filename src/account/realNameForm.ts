import { readReply } from '../connection';
import { Button, Component, type EditBox, type Label, type SceneNode, Sprite, type Toggle } from '../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IPopUpBus, IPopUpView, IToastBus } from '../toolkit';
import { AuthVerifyIdentity, AuthVerifyIdentityRes, IAuthPageView } from './interfaces';

/** The window that asks for the player's real name and identity number. */
export abstract class AuthPopView extends IPopUpView {}

export class AuthPageView extends Component {
  /** Unused: the node for an error message. */
  tipNode?: SceneNode;
  /** Unused: the text of the error message. */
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

  /** The form may still contain the data of a previous player, whose login has ended before the verification. */
  onEnable(): void {
    this.nameEdit.text = '';
    this.numEdit.text = '';
    this.toggle.checked = false;
  }

  isPass(): boolean {
    return this.checkers.every(checker => checker.isVailed());
  }
}

/** Enables the submit button while all fields of the identity form are valid. */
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
export class AuthToast implements IAuthPageView {
  readonly toastTips = ['实名认证失败，请重新输入', '实名认证成功'];

  showToast(type: number): void {
    objectMgr.Single(IToastBus).Show(this.toastTips[type]!);
  }
}

@autoJoin(AuthVerifyIdentityRes)
export class AuthVerifyIdentityDealer implements IProtoDealer<AuthVerifyIdentityRes> {
  Deal(_net: INet, reply?: AuthVerifyIdentityRes): void {
    const popups = objectMgr.Single(IPopUpBus);
    if (!popups.IsOpen(AuthPopView)) return; // the server has replied to a second tap
    const isVerified = !!reply && readReply(reply.data)?.code === 0;
    // When the form closes, the player enters the hall.
    if (isVerified) popups.SetActiveImmediately(AuthPopView, false);
    objectMgr.Single(IAuthPageView).showToast(isVerified ? 1 : 0);
  }
}

/** Validates one field of the identity form. */
export interface IChecker {
  isVailed(): boolean;
  getError(): string;
}

export class ToggleChecker implements IChecker {
  constructor(private readonly isAgreeToggle: Toggle) {}

  isVailed(): boolean {
    return this.isAgreeToggle.checked;
  }

  getError(): string {
    return '请勾选实名认证许可及服务协议';
  }
}

export class NameChecker implements IChecker {
  constructor(private readonly nameInput: EditBox) {}

  isVailed(): boolean {
    return this.isNameVailed(this.nameInput.text);
  }

  /** Allows Chinese characters and the separators · and |, as in 阿依古丽·买买提. */
  isNameVailed(name: string): boolean {
    return /^[\u4e00-\u9fa5·|]{1,20}$/.test(name);
  }

  getError(): string {
    return '请输入正确姓名';
  }
}

/** An identity number consists of a region code, a date of birth, a serial number and a check character. */
const identity =
  /^(?:1[1-5]|2[1-3]|3[1-7]|4[1-6]|5[0-4]|6[1-5]|71|8[1-3])\d{4}(19\d\d|2\d{3})(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/;

export class IdentityCkecker implements IChecker {
  constructor(private readonly identityInput: EditBox) {}

  isVailed(): boolean {
    return this.isIdVailed(this.identityInput.text);
  }

  isIdVailed(id: string): boolean {
    const found = identity.exec(id);
    if (!found) return false;
    const [year, month, day] = found.slice(1).map(Number) as [number, number, number];
    const birth = new Date(year, month - 1, day);
    // `Date` turns an invalid day, such as 31 April, into a day of the next month.
    if (birth.getTime() > Date.now() || birth.getDate() !== day) return false;
    const sum = [...id.slice(0, 17)].reduce((sum, digit, i) => sum + Number(digit) * (2 ** (17 - i) % 11), 0);
    return '10X98765432'[sum % 11] === id[17]!.toUpperCase();
  }

  getError(): string {
    return '请输入正确的身份证号';
  }
}
