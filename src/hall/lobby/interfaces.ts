import { IModel, IProcesser, IViewModel } from '../../framework';
import { IPopUpView } from '../../toolkit';

// player panel

/** The player's profile and balance, as shown in the hall. */
export abstract class ILobby extends IModel {
  headUrl?: string;
  nickName?: string;
  userLv?: number;
  /** Cash balance in yuan. */
  cash?: number;
  /** Value of the gold ingots, in yuan. */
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

/** Progress towards the next withdrawal. */
export interface ILobbyMoney extends IModel {
  /** One or two lines of text. A comma stands for the line break. */
  cashDesc: string;
  /** 1 if cash can be withdrawn, otherwise 0. */
  cashCanGet: number;
  goldDesc: string;
  /** 1 if gold ingots can be withdrawn, otherwise 0. */
  goldCanGet: number;
}

export abstract class ILobbyMoneyView extends IViewModel {
  abstract set cashDesc(v: string);
  abstract set cashCanGet(v: number);
  abstract set goldDesc(v: string);
  abstract set goldCanGet(v: number);
}

export abstract class ILobbyMoneyBus extends IProcesser<ILobbyMoney> {}

// level

export abstract class IUserLvInfo extends IModel {
  level?: number;
  /** Progress towards the next level, such as "35%". */
  level_percentage?: string;
}

export abstract class IUserLvView {
  abstract updateView(): void;
}

/** Pop-up that celebrates a new level. */
export abstract class UpLevelViewPop extends IPopUpView {}

// appearance of windows

/** Selects between the old (0) and the new (1) appearance of windows. */
export abstract class IViewVaryModel extends IModel {
  abstract is_new_pattern: number;
}

export abstract class IViewVaryBaseCom {
  abstract updateView(): void;
}
