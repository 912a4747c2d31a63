import { IModel, IProcesser, IViewModel } from '../../framework';
import { IPopUpView } from '../../toolkit';

// the player, as the home panel shows him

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
export interface ILobbyMoney extends IModel {
  /** One line, or two with a comma between them. */
  cashDesc: string;
  /** 1 if something can be withdrawn, else 0. */
  cashCanGet: number;
  goldDesc: string;
  goldCanGet: number;
}

export abstract class ILobbyMoneyView extends IViewModel {
  abstract set cashDesc(v: string);
  abstract set cashCanGet(v: number);
  abstract set goldDesc(v: string);
  abstract set goldCanGet(v: number);
}

export abstract class ILobbyMoneyBus extends IProcesser<ILobbyMoney> {}

// his level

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

// old and new looks

/** Some windows exist in an old look (0) and a new one (1). */
export abstract class IViewVaryModel extends IModel {
  abstract is_new_pattern: number;
}

export abstract class IViewVaryBaseCom {
  abstract updateView(): void;
}
