import {
  INorvikHeader,
  maybeNumber,
  numberOf,
  onLostReply,
  type PlatformNumber,
  type PlatformText,
  readReply,
  ToStr,
  textOf,
} from '../connection';
import { clock, log, type Timer } from '../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IGuideCtrl, type ReceiveGuideConfig } from '../guide/interfaces';
import { IRecorderButtonBus } from '../hall/gifts/interfaces';
import { ILobby, ILobbyBus, IUserLvInfo, IUserLvView, IViewVaryModel } from '../hall/lobby/interfaces';
import { IAuxiliaryProto, IGoldBus } from '../hall/rewards/interfaces';
import { IAdRewardReq } from '../hall/settlement/interfaces';
import { ITaskHandler, ITaskRewardReq } from '../hall/tasks/interfaces';
import { ITurnTableModel } from '../hall/wheel/interfaces';
import { IExtractBarrageCtrl, IExtractPageBus } from '../hall/withdrawal/interfaces';
import { ISdkEvent, ISdkLogin } from '../host';
import { ICardLookerBus } from '../table/cards/interfaces';
import { IGameingBus } from '../table/round/interfaces';
import { IOwnUserBus, IOwnUserModel } from '../table/seats/interfaces';
import { IJumpWebViewModel, IUserInfoProto, IUserInfoResProto } from './interfaces';
import { loginSucceeded, renewConnection } from './startWatch';

interface UserInfo {
  cash_balance?: PlatformNumber;
  gold_balance?: PlatformNumber;
  gold_balance_yuan?: PlatformNumber;
  wechat_head_image_url?: PlatformText;
  wechat_nick_name?: PlatformText;
  level?: PlatformNumber;
  level_percentage?: PlatformText;
  gender?: PlatformText;
  create_time?: PlatformText;
  guide_flag?: PlatformNumber;
  guide_first_flag?: PlatformNumber;
  guide_flag_data?: {
    max_cash?: PlatformNumber;
    ad_type?: PlatformText;
    auxiliary_type?: PlatformNumber;
  } | null;
  user_agreement?: string | null;
  user_privacy_url?: string | null;
  is_new_pattern?: PlatformNumber;
}

interface Navigation {
  turntable?: { [K in 'need_num' | 'surplus_num' | 'available_quantity']?: PlatformNumber } | null;
  task?: { task_count?: PlatformNumber } | null;
}

// If the reply to one of these requests is lost, the player's data in the hall may be outdated.
for (const request of [IAuxiliaryProto, IAdRewardReq, ITaskRewardReq])
  onLostReply(request, () => send(IUserInfoProto));

onLostReply(IUserInfoProto, losses => {
  // The connection may be dead. During a round, however, a new connection could cost the player a turn.
  if (losses === 1 && !objectMgr.Single(IGameingBus).isRun()) renewConnection();
  else send(IUserInfoProto);
});

/**
 * If the server cannot supply the player's data, the client requests them again. The delay starts at two seconds,
 * because the platform may only need a moment after the login, and doubles up to this many seconds.
 */
const MAX_RETRY_DELAY = 15;

/** The player whose data the client has. */
let knownPlayer = '';

/**
 * Has to be called after each login. If another player has logged in, forgets everything about the previous one. The
 * server may leave out values, such as a balance of 0, and the client then keeps the last values that it received.
 */
export function forgetPreviousPlayer(): void {
  const { user_id } = objectMgr.Single(INorvikHeader);
  const isOther = knownPlayer !== '' && user_id !== knownPlayer;
  knownPlayer = user_id;
  if (!isOther) return;
  const own = objectMgr.Single(IOwnUserModel);
  own.diamond = undefined;
  for (const data of [own.userInfo, objectMgr.Single(ILobby), objectMgr.Single(IUserLvInfo)]) {
    for (const field of Object.keys(data)) Reflect.deleteProperty(data, field);
  }
  objectMgr.Single(ITurnTableModel).update(0, 0, 0);
  objectMgr.Single(ITaskHandler).tasksData = [];
}

/** Receives the player's data, and passes the data to all features that show it. */
@autoJoin(IUserInfoResProto)
export class UserInfoProtoDealer implements IProtoDealer<IUserInfoResProto> {
  private retry?: Timer;
  /** The delay before the latest request, if it was a repetition. */
  private delay = 0;

  Deal(_net: INet, reply?: IUserInfoResProto): void {
    if (!reply) return;
    loginSucceeded();
    this.retry?.stop();
    const { delay } = this;
    this.delay = 0;
    const { value } = reply;
    log('用户基本信息协议：', ToStr(value.jsonResp));
    const json = readReply<{ user_info?: UserInfo; navigation_info?: Navigation | null }>(value);
    const user = json?.data?.user_info;
    if (json?.code !== 0 || !user) {
      console.error('登陆失败code:', json?.code);
      const next = Math.min(delay * 2 || 2, MAX_RETRY_DELAY);
      this.retry = clock.after(next, () => {
        this.delay = next;
        send(IUserInfoProto);
      });
      return;
    }
    this.showPlayer(user);
    objectMgr.Single(IRecorderButtonBus).Process({ count: value.cardRecorderNum });
    objectMgr.Single(ICardLookerBus).Process(value.watchHandNum);
    const { cash, gold_yuan: gold } = objectMgr.Single(ILobby);
    objectMgr.Single(IExtractPageBus).Process({ cash, gold, desc: '', cashTitle: '', goldTitle: '' });
    objectMgr.Single(IGuideCtrl).runConfig1(this.guideConfig(user));
    this.reportPlayer(user);

    const pages = objectMgr.Single(IJumpWebViewModel);
    pages.user_agreement = user.user_agreement || pages.user_agreement;
    pages.user_privacy_url = user.user_privacy_url || pages.user_privacy_url;
    this.showLevel(user);
    this.showOffers(json.data?.navigation_info ?? {});
    objectMgr.Single(IExtractBarrageCtrl).init(); // depends on the level, which `showLevel` sets
    this.updateVaryModel(user);
  }

  /** Updates the player's name, avatar and balances. */
  private showPlayer(user: UserInfo): void {
    const known = objectMgr.Single(ILobby);
    const own = objectMgr.Single(IOwnUserModel);
    const lobby = {
      headUrl: user.wechat_head_image_url?.toString(),
      nickName: user.wechat_nick_name?.toString(),
      cash: maybeNumber(user.cash_balance) ?? known.cash ?? 0,
      gold_yuan: maybeNumber(user.gold_balance_yuan) ?? known.gold_yuan ?? 0,
      userLv: numberOf(user.level),
      gender: textOf(user.gender),
      gold: maybeNumber(user.gold_balance) ?? own.diamond ?? 0,
    };
    const { headUrl, nickName, cash, gold_yuan, gender, gold } = lobby;
    own.diamond = gold;
    objectMgr.Single(IOwnUserBus).UpdateUserinfo({ money: cash, headUrl, name: nickName });
    objectMgr.Single(ILobbyBus).Process(lobby);
    Object.assign(known, { cash, gold_yuan, nickName, headUrl, gender });
    objectMgr.Single(IGoldBus).Process({ gold });
  }

  private guideConfig({ guide_flag, guide_first_flag, guide_flag_data }: UserInfo): ReceiveGuideConfig {
    return {
      guide_flag: numberOf(guide_flag),
      guide_first_flag: maybeNumber(guide_first_flag) ?? -1, // 0 would start the guide
      guide_flag_data: guide_flag_data
        ? {
            max_cash: numberOf(guide_flag_data.max_cash),
            ad_type: textOf(guide_flag_data.ad_type),
            auxiliary_type: numberOf(guide_flag_data.auxiliary_type),
          }
        : undefined,
    };
  }

  private reportPlayer({ gender, create_time }: UserInfo): void {
    const { user_id } = objectMgr.Single(INorvikHeader);
    objectMgr.Single(ISdkLogin).SetUserInfo(user_id, textOf(gender), textOf(create_time));
    objectMgr.Single(ISdkEvent).userBalance(textOf(objectMgr.Single(ILobby).cash), user_id);
  }

  private showLevel({ level, level_percentage }: UserInfo): void {
    const info = objectMgr.Single(IUserLvInfo);
    info.level = numberOf(level) || info.level;
    info.level_percentage = level_percentage?.toString() || info.level_percentage;
    for (const view of objectMgr.GetNewedObjects(IUserLvView)) view.updateView();
  }

  private showOffers({ turntable, task }: Navigation): void {
    if (turntable && Object.keys(turntable).length > 0) {
      const { need_num, surplus_num, available_quantity } = turntable;
      const wheel = objectMgr.Single(ITurnTableModel);
      // The server may leave out counts that are 0.
      wheel.update(numberOf(need_num) || wheel.needNum, numberOf(surplus_num), numberOf(available_quantity));
    }
    if (task) {
      log('任务完成数量:', task.task_count);
      objectMgr.Single(ITaskHandler).canGetRewardNum = numberOf(task.task_count);
    }
  }

  /** Selects the new appearance of the windows if the server sends the number 2 (not the string "2"). */
  private updateVaryModel({ is_new_pattern }: UserInfo): void {
    objectMgr.Single(IViewVaryModel).is_new_pattern = is_new_pattern === 2 ? 1 : 0;
  }
}
