// Start-up, step 10 and last: the scene "main", and the word to the game that the player is logged in.

import type { LoginReply } from '../connection';
import { stage } from '../engine';
import { type INet, objectMgr, send } from '../framework';
import { INorvikScorllReq } from '../hall/marquees/interfaces';
import { ILoginBus, ITableInfoBus } from '../table/round/interfaces';
import { IAsscesLoadingProcesser, IJumpSceneManager, IJumpToMain, IUserInfoProto } from './interfaces';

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

  stop(): void {
    this.arrival = undefined;
  }

  private loadMain(): void {
    const bar = objectMgr.Single(IAsscesLoadingProcesser);
    const model = { braRatio: 0, ratioText: 0 };
    bar.setActive(true);
    const progress = (completed: number, total: number) => {
      if (!this.arrival) return;
      const share = Math.round((completed / total) * 100) / 100;
      if (share >= model.braRatio)
        Object.assign(model, { braRatio: share, ratioText: Math.trunc(share * 100) });
      bar.Process(model);
    };
    // Who comes back to his round is led on to the table at once.
    const all = objectMgr.Single(ITableInfoBus).isInTable;
    stage.preload('main', { all, progress }).then(() => {
      if (!this.arrival) return;
      stage.load('main', () => {
        const { arrival } = this;
        this.arrival = undefined;
        arrival?.();
      });
    });
  }

  private followUp(net: INet, { valur }: LoginReply): void {
    send(IUserInfoProto);
    send(INorvikScorllReq);
    if (valur) objectMgr.Single(ILoginBus).Process(net, valur);
  }
}
