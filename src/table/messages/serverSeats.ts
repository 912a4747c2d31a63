import { AutoBind, objectMgr } from '../../framework';
import { IConfig, Place } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';
import { ICountDownConvert, ITokenConvert, type ServerTurn } from './interfaces';

@AutoBind(ITokenConvert)
export class TokenConvert implements ITokenConvert {
  seat = 0;

  updateSeat(seat: number): void {
    this.seat = seat;
  }

  toLocal(seat: number): number {
    const token = seat - this.seat;
    return token < 0 ? token + objectMgr.Single(IConfig).maxPlayer : token;
  }

  /** Despite its name, does the same as `toLocal`. */
  toRemote(token: number): number {
    return this.toLocal(token);
  }
}

@AutoBind(ICountDownConvert)
export class CountDownConvert implements ICountDownConvert {
  toModel({ nextSeat, countdown }: ServerTurn): ICountDownModel {
    return nextSeat < 0
      ? { id: Place.Nobody, lastTime: 0 }
      : { id: objectMgr.Single(ITokenConvert).toLocal(nextSeat), lastTime: countdown };
  }
}
