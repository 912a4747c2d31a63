// Start-up: asks the player to verify their identity if the server requires it. Next: enterHall.ts.

import { awaitReply, type LoginReply, onLostReply, readReply } from '../connection';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IPopUpBus } from '../toolkit';
import { JumpToMain } from './enterHall';
import {
  AuthConfme,
  AuthConfmeRes,
  AuthNeedIdentity,
  AuthNeedIdentityRes,
  IJumpSceneManager,
  IJumpToMain,
} from './interfaces';
import { AuthPopView } from './realNameForm';
import { renewConnection } from './startWatch';
import { forgetPreviousPlayer } from './userInfo';

const isInHall = () => objectMgr.Single(IJumpSceneManager).isinMain();

@AutoBind(IJumpToMain)
export class JumpToMainDectorater extends IJumpToMain {
  private readonly _dectorater = new JumpToMain();
  /** Called when the identity form closes. Undefined while the form is not open. */
  private enterHall?: () => void;

  preload(): void {
    this._dectorater.preload();
  }

  async jumpMaiin(net: INet, proto: LoginReply): Promise<void> {
    forgetPreviousPlayer();
    const enterHall = () => this._dectorater.jumpMaiin(net, proto);
    if (await this.canRunAuth()) this.openAuthView(enterHall);
    else enterHall();
  }

  /** Stops loading the hall. Closes the identity form, which would otherwise cover the login panel. */
  stop(): void {
    this.confmeFun = undefined;
    this.needIdentity = undefined;
    this.enterHall = undefined;
    this._dectorater.stop();
    const popups = objectMgr.Single(IPopUpBus);
    if (popups.IsOpen(AuthPopView)) popups.SetActiveImmediately(AuthPopView, false);
  }

  /**
   * Asks the server whether the player has to verify their identity. If the player logs in again before the
   * server replies, the returned promise never settles.
   */
  private async canRunAuth(): Promise<boolean> {
    const isOn = new Promise(answer => {
      this.confmeFun = answer;
    });
    send(AuthConfme);
    const isNeeded = new Promise(answer => {
      this.needIdentity = answer;
    });
    send(AuthNeedIdentity);
    // In the hall, the replies have no effect, but a player who rejoins a round loses turns while waiting.
    if (isInHall()) awaitReply(AuthConfme, 3);
    return Boolean(await isOn) && Boolean(await isNeeded);
  }

  private openAuthView(enterHall: () => void): void {
    const popups = objectMgr.Single(IPopUpBus);
    popups.SetActiveImmediately(AuthPopView, true);
    const form = popups.GetPopup(AuthPopView);
    if (!form) {
      enterHall(); // without verification, because the current scene does not contain the identity form
      return;
    }
    this.enterHall = enterHall;
    form.onClose.Once(() => this.enterHall?.());
  }
}

// If the server does not reply on a second connection either, the player may enter without verification.
onLostReply([AuthConfme, AuthNeedIdentity], losses => {
  if (objectMgr.Single(IPopUpBus).IsOpen(AuthPopView)) return; // the server has already asked for the verification
  const { confmeFun, needIdentity } = objectMgr.Single(IJumpToMain);
  if (losses === 1 && !isInHall()) renewConnection();
  else for (const answer of [confmeFun, needIdentity]) answer?.(false);
});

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
