import { ILoginBus, type LoginReply } from '../connection';
import { stage } from '../engine';
import { AutoBind, type INet, NetMgr, objectMgr } from '../framework';
import { INorvikScorllReq } from '../hall/marquees/interfaces';
import { IPopUpBus } from '../toolkit';
import {
  AuthConfme,
  AuthNeedIdentity,
  IAsscesLoadingProcesser,
  IJumpSceneManager,
  IJumpToMain,
  IUserInfoProto,
} from './interfaces';
import { AuthPopView } from './realNameForm';

@AutoBind(IJumpSceneManager)
export class JumpSceneManager extends IJumpSceneManager {
  jumpMaiin(net: INet, proto: LoginReply): void {
    objectMgr.Single(IJumpToMain).jumpMaiin(net, proto);
  }

  jumpLoading(cb?: () => void): void {
    stage.load('loadingScene', cb);
  }

  jumpHotupdate(): void {
    stage.load('hotupdate');
  }

  isinMain(): boolean {
    return stage.sceneName === 'main';
  }
}

/** Brings the player into the hall, and tells the game that he is logged in. */
export class JumpToMain extends IJumpToMain {
  /** The latest login, while the hall is on its way. */
  private arrival?: () => void;

  jumpMaiin(net: INet, proto: LoginReply): void {
    const arrival = () => this.followUp(net, proto);
    if (objectMgr.Single(IJumpSceneManager).isinMain()) {
      arrival();
      return;
    }
    const isOnItsWay = this.arrival !== undefined;
    this.arrival = arrival;
    if (!isOnItsWay) this.loadMain();
  }

  private loadMain(): void {
    const bar = objectMgr.Single(IAsscesLoadingProcesser);
    const model = { braRatio: 0, ratioText: 0 };
    bar.setActive(true);
    stage.preload(
      'main',
      (completed, total) => {
        const share = Math.round((completed / total) * 100) / 100;
        if (share >= model.braRatio)
          Object.assign(model, { braRatio: share, ratioText: Math.trunc(share * 100) });
        bar.Process(model);
      },
      () =>
        stage.load('main', () => {
          const { arrival } = this;
          this.arrival = undefined;
          arrival?.();
        }),
    );
  }

  private followUp(net: INet, { valur }: LoginReply): void {
    net.Send(IUserInfoProto);
    net.Send(INorvikScorllReq);
    if (valur) objectMgr.Single(ILoginBus).Process(net, valur);
  }
}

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
