// Start-up, last step: loads the scene "main" and requests the player's data.

import type { LoginReply } from '../connection';
import { clock, stage, type Timer } from '../engine';
import { type INet, objectMgr, send } from '../framework';
import { INorvikScorllReq } from '../hall/marquees/interfaces';
import { IOffer, IPendingClaims } from '../hall/rewards/interfaces';
import { IExtractPageBus, IExtractReq } from '../hall/withdrawal/interfaces';
import { IRewardAd } from '../host';
import { ILoginBus, ITableInfoBus } from '../table/round/interfaces';
import { IAsscesLoadingProcesser, IJumpSceneManager, IJumpToMain, IUserInfoProto } from './interfaces';

/** The hall opens without its remaining images if none has arrived for this many seconds. */
const IMAGE_TIMEOUT = 15;

export class JumpToMain extends IJumpToMain {
  /** The function to call when the hall has loaded. Undefined while the hall is not loading. */
  private onLoaded?: () => void;
  private timeout?: Timer;
  /** Whether `preload` was called, because the player is new or has to log in. */
  private isPreloaded = false;

  preload(): void {
    this.isPreloaded = true;
    stage.preload('main').then(() => stage.preload('main', { all: true }));
  }

  jumpMaiin(net: INet, proto: LoginReply): void {
    const onLoaded = () => this.followUp(net, proto);
    if (objectMgr.Single(IJumpSceneManager).isinMain()) {
      onLoaded();
      return;
    }
    const isLoading = this.onLoaded !== undefined;
    this.onLoaded = onLoaded;
    this.waitForImages();
    if (!isLoading) this.loadMain();
  }

  stop(): void {
    this.onLoaded = undefined;
    stage.cancelLoad('main');
  }

  private loadMain(): void {
    const bar = objectMgr.Single(IAsscesLoadingProcesser);
    const model = { braRatio: 0, ratioText: 0 };
    bar.setActive(true);
    const progress = (completed: number, total: number) => {
      if (!this.onLoaded) return;
      this.waitForImages();
      const share = Math.round((completed / total) * 100) / 100;
      if (share >= model.braRatio)
        Object.assign(model, { braRatio: share, ratioText: Math.trunc(share * 100) });
      bar.Process(model);
    };
    // Windows open immediately for a new player, and the table for a player who rejoins a round. Therefore, all
    // images of the scene have to be loaded.
    const all = this.isPreloaded || objectMgr.Single(ITableInfoBus).isInTable;
    stage.preload('main', { all, progress }).then(() => this.openMain());
  }

  private waitForImages(): void {
    this.timeout?.stop();
    this.timeout = clock.limit(IMAGE_TIMEOUT, () => this.openMain());
  }

  private openMain(): void {
    if (!this.onLoaded) return;
    const launched = () => {
      const { onLoaded } = this;
      this.onLoaded = undefined;
      onLoaded?.();
    };
    stage.load('main', launched, { wait: false });
  }

  private followUp(net: INet, { valur }: LoginReply): void {
    send(IUserInfoProto);
    send(INorvikScorllReq);
    // The server may have paid a withdrawal whose reply was lost with the previous connection.
    if (objectMgr.Single(IExtractPageBus).isOpen) send(IExtractReq);
    // After a video, the player first has to receive the reward that was on offer before.
    if (!objectMgr.Single(IRewardAd).isPlaying && objectMgr.Single(IPendingClaims).isEmpty)
      for (const offer of objectMgr.GetNewedObjects(IOffer)) offer.renew();
    if (valur) objectMgr.Single(ILoginBus).Process(net, valur);
  }
}
