/*
 * Requests notices about withdrawals, shows them as a banner, and asks for marquee messages at
 * random intervals. A notice is requested once for the hall and after a delay in each round. The
 * reply reaches `ExtractBarrageCtrl` through the dealer, then passes through two buses to the
 * banner view. The player's own withdrawal takes the same path from the controller on, without a
 * request. Both timers are kept in a `pending` field so that they can be stopped.
 */
import { numberOf, readReply, textOf } from '../../connection';
import { Component, clock, type Label, log, type Sprite, type Timer, TouchBlock } from '../../engine';
import {
  AutoBind,
  autoJoin,
  IForeacher,
  type INet,
  type IProtoDealer,
  IResLoader,
  objectMgr,
  send,
} from '../../framework';
import { ITableInfoBus } from '../../table/round/interfaces';
import { AnimView } from '../../toolkit';
import { ILobby, IUserLvInfo } from '../lobby/interfaces';
import { INorvikScorllReq } from '../marquees/interfaces';
import {
  IExtractBarrageCtrl,
  IWithdrawBarrageBus,
  type IWithdrawBarrageModel,
  IWithdrawBarrageTri,
  IWithdrawBarrageView,
  IWithdrawBarrageViewBus,
  IWithdrawProto,
  IWithdrawResProto,
  type WithdrawalNews,
} from './interfaces';

/** The place where a banner appears. */
enum Place {
  /**
   * These values are sent as the position in the notice request.
   */
  Hall = '1',
  Table = '2',
}

/** Up to this level, players see no banners in the hall. */
const BEGINNER = 2;

/** Requests and shows banners about withdrawals. */
@AutoBind(IExtractBarrageCtrl)
export class ExtractBarrageCtrl implements IExtractBarrageCtrl {
  private inited = false;
  /**
   * The timer of the latest round; starting another round stops it first.
   */
  private pending?: Timer;

  init(): void {
    if (this.inited) return;
    // Set before the checks below, so the hall request is decided on the first call alone, even if
    // that call sends nothing.
    this.inited = true;
    // An unknown level counts as infinite, so such a player is not treated as a beginner.
    const { level = Number.POSITIVE_INFINITY } = objectMgr.Single(IUserLvInfo);
    if (objectMgr.Single(ITableInfoBus).isInTable || level <= BEGINNER) return;
    log('大厅发送提现弹幕请求');
    this.ask(Place.Hall);
  }

  /** Requests a banner 5 to 20 seconds after the start of the round, if the player is still at the table. */
  onGameStart(): void {
    // The random part is a whole number from 0 to 15: a random value of 0 gives 5 seconds, and
    // 0.999 gives 20.
    const seconds = 5 + Math.floor(Math.random() * 16);
    // Cancels the timer of the previous round. Otherwise, two quick starts would lead to two
    // requests.
    this.onGameEnd();
    this.pending = clock.after(seconds, () => {
      // Checked when the timer fires, because the player may have left during the delay.
      if (!objectMgr.Single(ITableInfoBus).isInTable) return;
      log('游戏中发送提现弹幕请求');
      this.ask(Place.Table);
    });
  }

  onGameEnd(): void {
    this.pending?.stop();
  }

  onSelfExtractSuc(money: number): void {
    // The name and avatar come from the lobby, since no notice from the server is involved here.
    const { headUrl, nickName = '' } = objectMgr.Single(ILobby);
    objectMgr.Single(IWithdrawBarrageBus).Process({ money, headUrl, name: nickName, desc: '', city: '' });
  }

  onGetExtractBarrageData({ data }: { data?: WithdrawalNews | null }): void {
    // The fallback lets a reply with null data be destructured; it then has no amount to show.
    const { is_display, cash, head, nick_name } = data ?? {};
    const money = textOf(cash);
    // A notice needs both the display flag 1 and an amount. Otherwise, the banner stays as it is.
    if (numberOf(is_display) !== 1 || !money) return;
    const texts = { money, headUrl: textOf(head), name: textOf(nick_name) };
    objectMgr.Single(IWithdrawBarrageBus).Process({ ...texts, desc: '', city: '' });
  }

  private ask(postion: Place): void {
    log('前端-发送提现弹幕请求');
    send(IWithdrawProto, { postion });
  }
}

@AutoBind(IWithdrawBarrageBus)
export class WithdrawBarrageBus implements IWithdrawBarrageBus {
  Process(model?: IWithdrawBarrageModel): void {
    if (!model) return;
    objectMgr.Single(IForeacher).ModelForeachView(IWithdrawBarrageView, IWithdrawBarrageViewBus, model);
  }
}

@AutoBind(IWithdrawBarrageViewBus)
export class WithdrawBarrageViewBus implements IWithdrawBarrageViewBus {
  Process({ money, city, name, headUrl = '' }: IWithdrawBarrageModel, view: IWithdrawBarrageView): void {
    // The amount is set before `name`, because assigning the name starts the animation. The
    // setters must be used in this order.
    view.money = `${money}`;
    view.name = city + name;
    view.head = headUrl;
  }
}

/** The banner about a withdrawal. Setting `name` starts the animation of the banner. */
export class WithdrawBarrageView extends Component implements IWithdrawBarrageView {
  strTxt!: Label;
  moneyTxt!: Label;
  headIcon!: Sprite;
  descTxt!: Label;
  dateTxt!: Label;

  start(): void {
    objectMgr.AddToNewed(IWithdrawBarrageView, this);
  }

  set money(v: string) {
    // The banner shows the date of the device, not one from the server. `getMonth` counts from 0,
    // hence the 1 added below.
    const now = new Date();
    this.moneyTxt.text = v;
    this.dateTxt.text = `${now.getFullYear()}年${now.getMonth() + 1}月${now.getDate()}日`;
    this.descTxt.text = `红包提现${v}元，微信打款已到账`;
  }

  set name(v: string) {
    this.strTxt.text = v;
    this.node.get(AnimView)?.Play();
  }

  set head(v: string) {
    const loader = objectMgr.Single(IResLoader);
    loader.resetSprite(this.headIcon); // removes the avatar of the previous banner
    // An empty or relative address loads nothing and leaves the sprite reset.
    if (v.startsWith('http')) loader.downLoadSprite(this.headIcon, v);
  }
}

/** Takes the touches on the banner, unless a window hides the banner. */
export class BannerBlock extends TouchBlock {
  override get takesTouches(): boolean {
    // A window hides the banner through the opacity of the parent and leaves the node active, so
    // the opacity has to be checked here. Without a parent, the comparison is true and the base
    // class decides.
    return super.takesTouches && this.node.parent?.opacity !== 0;
  }
}

/** Requests new marquee messages at random intervals while the node is active. */
export class WithdrawBarrage extends Component {
  /**
   * Both limits are in minutes and are converted to seconds for the timer, so the defaults give 60
   * to 180.
   */
  minuteMin = 1;
  minuteMax = 3;

  onEnable(): void {
    objectMgr.Single(IWithdrawBarrageTri).start([this.minuteMin * 60, this.minuteMax * 60]);
  }

  onDisable(): void {
    objectMgr.Single(IWithdrawBarrageTri).stop();
  }
}

@AutoBind(IWithdrawBarrageTri)
export class WithdrawBarrageTri implements IWithdrawBarrageTri {
  /**
   * Holds the one timer that may be waiting, and is undefined when the cycle is stopped.
   */
  private pending?: Timer;

  start([least, most]: readonly [number, number]): void {
    // With limits of 60 and 180, a random value of 0.5 gives 120 seconds. Each round of the cycle
    // draws a new delay.
    const seconds = least + Math.random() * (most - least);
    // While a timer is waiting, `??=` schedules nothing, so a repeated start neither adds a second
    // cycle nor changes the limits of the running one.
    this.pending ??= clock.after(seconds, () => {
      send(INorvikScorllReq);
      // Must be cleared before `start` is called again. Otherwise, `??=` would keep the timer that
      // has fired, and the cycle would end after one request.
      this.pending = undefined;
      this.start([least, most]);
    });
  }

  stop(): void {
    this.pending?.stop();
    // Without this, a later `start` would find the stopped timer and schedule nothing.
    this.pending = undefined;
  }
}

@autoJoin(IWithdrawResProto)
export class WithdrawProtoDealer implements IProtoDealer<IWithdrawResProto> {
  Deal(_net: INet, { ackMsg }: IWithdrawResProto): void {
    const json = readReply<WithdrawalNews | null>(ackMsg);
    log('提现弹幕数据:', json);
    // An unreadable reply has no code and therefore also goes to the error log.
    if (json?.code === 0) objectMgr.Single(IExtractBarrageCtrl).onGetExtractBarrageData(json);
    else console.error('提现弹幕数据返回code', json?.code);
  }
}
