import type { LoginReply } from '../connection';
import { AutoBind, type INet, NetMgr, objectMgr } from '../framework';
import { IPopUpBus } from '../toolkit';
import { AuthConfme, AuthNeedIdentity, IJumpToMain } from './interfaces';
import { AuthPopView } from './realNameForm';
import { JumpToMain } from './sceneChanges';

/** Before that, the player may have to say who he is. */
@AutoBind(IJumpToMain)
export class JumpToMainDectorater extends IJumpToMain {
  private readonly _dectorater = new JumpToMain();

  async jumpMaiin(net: INet, proto: LoginReply): Promise<void> {
    const jump = () => this._dectorater.jumpMaiin(net, proto);
    if (await this.canRunAuth()) this.openAuthView(jump);
    else jump();
  }

  /** Both questions leave at once. A later jump takes the answers over, and this one never goes on. */
  private async canRunAuth(): Promise<boolean> {
    const net = NetMgr.GetNet();
    const isOn = new Promise(answer => {
      this.confmeFun = answer;
    });
    net?.Send(AuthConfme);
    const isNeeded = new Promise(answer => {
      this.needIdentity = answer;
    });
    net?.Send(AuthNeedIdentity);
    return Boolean(await isOn) && Boolean(await isNeeded);
  }

  private openAuthView(jump: () => void): void {
    const popups = objectMgr.Single(IPopUpBus);
    popups.SetActiveImmediately(AuthPopView, true);
    const form = popups.GetPopup(AuthPopView);
    if (form) form.onClose.Once(jump);
    else jump(); // there is none in the hall
  }
}
