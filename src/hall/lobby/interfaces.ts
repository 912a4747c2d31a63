import type { SceneNode } from '../../engine/index';
import { IModel, type INet, IProcesser, IViewModel } from '../../framework/index';
import { IPopUpView } from '../../toolkit/interfaces';

// what operators want to know

export abstract class INetDectorater {
  /** Watches the replies that the player waits for. */
  abstract Dectorate(net: INet): void;
}

/** What can go wrong in a way that the operators want to know. */
export enum ErrorPoint {
  NorvikConfig = 0,
  WeChatLogin = 1,
  AutoLogin = 2,
  Match = 3,
  PlayCard = 4,
  AdvReqNoRes = 5,
  Extract = 6,
  AdvResFail = 7,
}

/** A request that waits for its reply. */
export abstract class IErrorModel extends IModel {
  abstract key: ErrorPoint;
  /** When the reply is late, in milliseconds of the clock. */
  abstract endTime: number;
}

/** Reports requests that stay without a reply for too long. */
export abstract class IErrorReportHelper {
  abstract init(): void;
  abstract addReport(point: ErrorPoint): void;
  abstract removeReport(point: ErrorPoint): void;
}

/** Sends a text to the log server. */
export abstract class IErrorReport {
  abstract reportError(content: string): void;
}

// the player

/** The player as the hall shows him. */
export abstract class ILobby extends IModel {
  headUrl?: string;
  nickName?: string;
  userLv?: number;
  /** In yuan. */
  cash?: number;
  /** What the gold ingots are worth, in yuan. */
  gold_yuan?: number;
  gold?: number;
  gender?: string;
}

export abstract class ILobbyView extends IViewModel {
  abstract set headUrl(v: string);
  abstract set nickName(v: string);
  abstract set lv(v: string);
  abstract set cash(v: string);
}

export abstract class ILobbyBus extends IProcesser<ILobby> {}

/** How far the next withdrawal is. */
export abstract class ILobbyMoney extends IModel {
  /** One line, or two with a comma between them. */
  abstract cashDesc: string;
  /** 1 if something can be withdrawn, else 0. */
  abstract cashCanGet: number;
  abstract goldDesc: string;
  abstract goldCanGet: number;
}

export abstract class ILobbyMoneyView extends IViewModel {
  abstract set cashDesc(v: string);
  abstract set cashCanGet(v: number);
  abstract set goldDesc(v: string);
  abstract set goldCanGet(v: number);
}

export abstract class ILobbyMoneyBus extends IProcesser<ILobbyMoney> {}

export abstract class IUserLvInfo extends IModel {
  level?: number;
  /** On the way to the next level: "35%". */
  level_percentage?: string;
}

export abstract class IUserLvView {
  abstract updateView(): void;
}

/** Celebrates a new level. */
export abstract class UpLevelViewPop extends IPopUpView {}

/** Some windows exist in an old look (0) and a new one (1). */
export abstract class IViewVaryModel extends IModel {
  abstract is_new_pattern: number;
}

export abstract class IViewVaryBaseCom {
  abstract updateView(): void;
}

// marquees

/** One line about the luck of another player. */
export interface MarquessData {
  head: string;
  desc: string;
}

export abstract class IMarquessModel extends IModel {
  list?: MarquessData[];
}

export abstract class IMarquessView extends IViewModel {
  /** New lines, to show in its own time. */
  abstract set list(v: MarquessData[]);
  abstract get selfNode(): SceneNode;
  /** The part that moves; the barrage setting shows and hides it. */
  abstract get getBarrage(): SceneNode | undefined;
}

/** Hands the lines to every marquee. */
export abstract class IMarquessProcesser extends IProcesser<MarquessData[]> {
  abstract addMarquessData(data: MarquessData): void;
  abstract setActive(active: boolean): void;
  abstract openBarrage(): void;
  abstract closeBarrage(): void;
}

// analytics

/** Reports how long the player stays on a page. */
export abstract class IPopEnent {
  abstract Start(name: string): void;
  abstract End(name: string): void;
}

/** Reports hands. */
export abstract class IGameEvent {
  abstract Start(): void;
  abstract End(isWin: boolean): void;
}
