// Start-up, step 9: ask for the player's real name if the server requires it. Next: enterHall.ts.

import type { LoginReply } from '../connection';
import { onLostReply, readReply } from '../connection';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IPopUpBus } from '../toolkit';
import { JumpToMain } from './enterHall';
import { AuthConfme, AuthConfmeRes, AuthNeedIdentity, AuthNeedIdentityRes, IJumpToMain } from './interfaces';
import { AuthPopView } from './realNameForm';

@AutoBind(IJumpToMain)
export class JumpToMainDectorater extends IJumpToMain {
  private readonly _dectorater = new JumpToMain();
  /** Set while the jump waits for the form to close. */
  private jump?: () => void;

  async jumpMaiin(net: INet, proto: LoginReply): Promise<void> {
    const jump = () => this._dectorater.jumpMaiin(net, proto);
    if (await this.canRunAuth()) this.openAuthView(jump);
    else jump();
  }

  /** The form has to close as well: it would cover the login panel, and nobody could submit it. */
  stop(): void {
    this.confmeFun = undefined;
    this.needIdentity = undefined;
    this.jump = undefined;
    this._dectorater.stop();
    const popups = objectMgr.Single(IPopUpBus);
    if (popups.GetPopup(AuthPopView)?.activable?.active) popups.SetActiveImmediately(AuthPopView, false);
  }

  /** Sends both requests at once. If a later jump takes over the replies, this promise never settles. */
  private async canRunAuth(): Promise<boolean> {
    const isOn = new Promise(answer => {
      this.confmeFun = answer;
    });
    send(AuthConfme);
    const isNeeded = new Promise(answer => {
      this.needIdentity = answer;
    });
    send(AuthNeedIdentity);
    return Boolean(await isOn) && Boolean(await isNeeded);
  }

  private openAuthView(jump: () => void): void {
    const popups = objectMgr.Single(IPopUpBus);
    popups.SetActiveImmediately(AuthPopView, true);
    const form = popups.GetPopup(AuthPopView);
    if (!form) {
      jump(); // the hall does not contain the form
      return;
    }
    this.jump = jump;
    form.onClose.Once(() => this.jump?.());
  }
}

// If the service fails or does not respond, the player is let in.
onLostReply(AuthConfme, () => objectMgr.Single(IJumpToMain).confmeFun?.(false));
onLostReply(AuthNeedIdentity, () => objectMgr.Single(IJumpToMain).needIdentity?.(false));

/** Passes one reply to the jump that waits for it. */
abstract class AAuthDeal implements IProtoDealer<AuthConfmeRes | AuthNeedIdentityRes> {
  protected abstract readonly key: string;
  protected abstract readonly funcName: 'confmeFun' | 'needIdentity';

  Deal(_net: INet, reply?: AuthConfmeRes | AuthNeedIdentityRes): void {
    objectMgr.Single(IJumpToMain)[this.funcName]?.(reply && this.getConfig(reply));
  }

  private getConfig({ data }: AuthConfmeRes | AuthNeedIdentityRes): unknown {
    const json = readReply<Record<string, unknown>>(data);
    return json?.code === 0 ? json.data?.[this.key] : false;
  }
}

@autoJoin(AuthConfmeRes)
export class AuthConfmeDeal extends AAuthDeal {
  protected readonly key = 'ysdk_flag';
  protected readonly funcName = 'confmeFun';
}

@autoJoin(AuthNeedIdentityRes)
export class AuthNeedIdentityDealer extends AAuthDeal {
  protected readonly key = 'need_verify';
  protected readonly funcName = 'needIdentity';
}
