import { INorvikHeader, type PlatformText, readReply, ToStr } from '../connection';
import { log } from '../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr } from '../framework';
import { IGuideCtrl, type ReceiveGuideConfig } from '../guide/interfaces';
import { IRecorderButtonBus } from '../hall/gifts/interfaces';
import { ILobby, ILobbyBus, IUserLvInfo, IUserLvView, IViewVaryModel } from '../hall/lobby/interfaces';
import { IGoldBus } from '../hall/rewards/interfaces';
import { ITaskHandler } from '../hall/tasks/interfaces';
import { ITurnTableModel } from '../hall/wheel/interfaces';
import { IExtractBarrageCtrl, IExtractPageBus } from '../hall/withdrawal/interfaces';
import { ISdkEvent, ISdkLogin } from '../host';
import { ICardLookerBus } from '../table/cards/interfaces';
import { IOwnUserBus, IOwnUserModel } from '../table/seats/interfaces';
import { IJumpWebViewModel, IUserInfoResProto } from './interfaces';

interface UserInfo extends ReceiveGuideConfig {
  cash_balance: number;
  gold_balance: number;
  gold_balance_yuan: number;
  wechat_head_image_url?: string | null;
  wechat_nick_name?: PlatformText;
  level?: number;
  level_percentage?: PlatformText;
  gender: string;
  create_time: string;
  user_agreement?: string;
  user_privacy_url?: string;
  is_new_pattern?: number;
}

interface Navigation {
  turntable?: { need_num: number; surplus_num: number; available_quantity: number } | null;
  task?: { task_count?: number | null } | null;
}

/** Distributes the player information, which arrives in a single message, to the features that show it. */
@autoJoin(IUserInfoResProto)
export class UserInfoProtoDealer implements IProtoDealer<IUserInfoResProto> {
  Deal(_net: INet, reply?: IUserInfoResProto): void {
    if (!reply) return;
    const { value } = reply;
    log('用户基本信息协议：', ToStr(value.jsonResp));
    const json = readReply<{ user_info?: UserInfo; navigation_info?: Navigation | null }>(value);
    const user = json?.data?.user_info;
    if (json?.code !== 0 || !user) {
      console.error('登陆失败code:', json?.code);
      return;
    }
    this.showPlayer(user);
    objectMgr.Single(IRecorderButtonBus).Process({ count: value.cardRecorderNum });
    objectMgr.Single(ICardLookerBus).Process(value.watchHandNum);
    objectMgr.Single(IExtractPageBus).Process({
      cash: user.cash_balance,
      gold: user.gold_balance_yuan,
      desc: '',
      cashTitle: '',
      goldTitle: '',
    });
    const { guide_flag, guide_first_flag, guide_flag_data } = user;
    objectMgr.Single(IGuideCtrl).runConfig1({ guide_flag, guide_first_flag, guide_flag_data });
    this.reportPlayer(user);

    const pages = objectMgr.Single(IJumpWebViewModel);
    pages.user_agreement = user.user_agreement || pages.user_agreement;
    pages.user_privacy_url = user.user_privacy_url || pages.user_privacy_url;
    this.showLevel(user);
    this.showOffers(json.data?.navigation_info ?? {});
    objectMgr.Single(IExtractBarrageCtrl).init(); // after the level, on which it depends
    this.updateVaryModel(user);
  }

  private showPlayer(user: UserInfo): void {
    const lobby = {
      headUrl: user.wechat_head_image_url ?? undefined,
      nickName: user.wechat_nick_name?.toString(),
      cash: user.cash_balance,
      gold_yuan: user.gold_balance_yuan,
      userLv: user.level,
      gender: user.gender,
      gold: user.gold_balance,
    };
    const { headUrl, nickName, cash, gold_yuan, gender, gold } = lobby;
    objectMgr.Single(IOwnUserModel).diamond = gold;
    objectMgr.Single(IOwnUserBus).UpdateUserinfo({ money: cash, headUrl, name: nickName });
    objectMgr.Single(ILobbyBus).Process(lobby);
    Object.assign(objectMgr.Single(ILobby), { cash, gold_yuan, nickName, headUrl, gender });
    objectMgr.Single(IGoldBus).Process({ gold });
  }

  private reportPlayer({ gender, create_time, cash_balance }: UserInfo): void {
    const { user_id } = objectMgr.Single(INorvikHeader);
    objectMgr.Single(ISdkLogin).SetUserInfo(user_id, gender, create_time);
    objectMgr.Single(ISdkEvent).userBalance(String(cash_balance), user_id);
  }

  private showLevel({ level, level_percentage }: UserInfo): void {
    const info = objectMgr.Single(IUserLvInfo);
    info.level = level || info.level;
    info.level_percentage = level_percentage?.toString() || info.level_percentage;
    for (const view of objectMgr.GetNewedObjects(IUserLvView)) view.updateView();
  }

  private showOffers({ turntable, task }: Navigation): void {
    if (turntable) {
      const { need_num, surplus_num, available_quantity } = turntable;
      objectMgr.Single(ITurnTableModel).update(need_num, surplus_num, available_quantity);
    }
    if (task) {
      log('任务完成数量:', task.task_count);
      objectMgr.Single(ITaskHandler).canGetRewardNum = task.task_count ?? 0;
    }
  }

  private updateVaryModel({ is_new_pattern }: UserInfo): void {
    objectMgr.Single(IViewVaryModel).is_new_pattern = is_new_pattern === 2 ? 1 : 0;
  }
}
