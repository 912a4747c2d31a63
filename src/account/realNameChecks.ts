import type { EditBox, Toggle } from '../engine';

/** Tells whether what a control holds now is acceptable, and if not, why. */
export abstract class IChecker {
  abstract isVailed(): boolean;
  abstract getError(): string;
}

export class ToggleChecker extends IChecker {
  constructor(private readonly isAgreeToggle: Toggle) {
    super();
  }

  isVailed(): boolean {
    return this.isAgreeToggle.checked;
  }

  getError(): string {
    return '请勾选实名认证许可及服务协议';
  }
}

export class NameChecker extends IChecker {
  constructor(private readonly nameInput: EditBox) {
    super();
  }

  isVailed(): boolean {
    return this.isNameVailed(this.nameInput.text);
  }

  /** Chinese characters, and the signs that part the names of other peoples. */
  isNameVailed(name: string): boolean {
    return /^[\u4e00-\u9fa5·|]{1,20}$/.test(name);
  }

  getError(): string {
    return '请输入正确姓名';
  }
}

/** Region, birthday, running number and check character. */
const identity =
  /^(?:1[1-5]|2[1-3]|3[1-7]|4[1-6]|5[0-4]|6[1-5]|71|8[12])\d{4}(19\d\d|2\d{3})(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/;

export class IdentityCkecker extends IChecker {
  constructor(private readonly identityInput: EditBox) {
    super();
  }

  isVailed(): boolean {
    return this.isIdVailed(this.identityInput.text);
  }

  isIdVailed(id: string): boolean {
    const found = identity.exec(id);
    if (!found) return false;
    const [year, month, day] = found.slice(1).map(Number) as [number, number, number];
    const birth = new Date(year, month - 1, day);
    // A day that the month lacks would lie in the next one.
    if (birth.getTime() > Date.now() || birth.getDate() !== day) return false;
    const sum = [...id.slice(0, 17)].reduce((sum, digit, i) => sum + Number(digit) * (2 ** (17 - i) % 11), 0);
    return '10X98765432'[sum % 11] === id[17]!.toUpperCase();
  }

  getError(): string {
    return '请输入正确的身份证号';
  }
}
