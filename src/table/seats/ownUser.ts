/*
 * Holds the signed-in player's record and shows its changes through `IUserBus`. The updates for
 * balance and diamonds write to the record first and then display the whole `userInfo` again,
 * while `UpdateUserinfo` displays just the data it was given.
 */
import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { IMoneyChangeNotify } from '../messages/money';
import { IOwnUserBus, IOwnUserModel, IUserBus, type IUserModle } from './interfaces';
import { UserModle } from './nameAndAvatar';

@AutoBind(IOwnUserModel)
export class OwnUser implements IOwnUserModel {
  userId?: number;
  userInfo: IUserModle = new UserModle();
  diamond?: number;
}

@AutoBind(IOwnUserBus)
export class OwnUserBus implements IOwnUserBus {
  /**
   * Puts a new `userInfo` object in the record, so a player list that is to share the object has
   * to take it after this call.
   */
  Process({ userId, userInfo, diamond }: IOwnUserModel): void {
    Object.assign(this.own, { userId, diamond });
    this.UpdateUI(userInfo);
  }

  /** Changes the `userInfo` object instead of replacing it, because `IPlayersModel` uses the same object. */
  UpdateUserinfo(userInfo: IUserModle): void {
    const { headUrl, name, money } = userInfo;
    // Copies these three fields and no others. A field that is missing from the argument is stored
    // as undefined.
    Object.assign(this.own.userInfo, { headUrl, name, money });
    objectMgr.Single(IUserBus).Process(userInfo);
    objectMgr.Single(IWithdrawProcessBus).Update();
  }

  UpdateMoney(money: number): void {
    // Writes to the shared object, so the entry in the player list changes too.
    this.own.userInfo.money = money;
    this.Update();
  }

  UpdateDiamond(diamond: number): void {
    this.own.diamond = diamond;
    this.Update();
  }

  Update(): void {
    this.UpdateUI(this.own.userInfo);
  }

  private UpdateUI(userInfo: IUserModle): void {
    // Changes something just when the call comes from `Process`; `Update` passes the object that
    // is already stored.
    this.own.userInfo = userInfo;
    objectMgr.Single(IUserBus).Process(userInfo);
  }

  private get own(): IOwnUserModel {
    return objectMgr.Single(IOwnUserModel);
  }
}

@autoJoin(IMoneyChangeNotify)
export class MoneyChangeDealer implements IProtoDealer<IMoneyChangeNotify> {
  Deal(_net: INet, notice: IMoneyChangeNotify): void {
    log('MoneyChangeDealer', notice);
  }
}
