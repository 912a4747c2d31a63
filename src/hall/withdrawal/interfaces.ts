import { IModel, IProcesser, IProcesser1 } from '../../framework';
import type { IToken, ITokenView } from '../../table/turns/interfaces';
import { IActivableView } from '../../toolkit/interfaces';

export abstract class IExtractPage extends IModel {
  /** In yuan, like the worth of the gold. */
  abstract cash: number;
  abstract gold: number;
  /** The notice; "<br/>" breaks its lines. Empty texts leave what the page shows. */
  abstract desc: string;
  abstract cashTitle: string;
  abstract goldTitle: string;
}

export abstract class IExtractPageBus extends IProcesser<IExtractPage> {
  /** Which button has opened the page. */
  openFrom?: number;
  abstract setInfoActivity(extractType: string): void;
}

/** Banners about withdrawals. */
export abstract class IExtractBarrageCtrl {
  /** The hall knows the player: asks for a banner, once per process. */
  abstract init(): void;
  abstract onGameStart(): void;
  /** The player himself has withdrawn so many yuan. */
  abstract onSelfExtractSuc(money: number): void;
}

/** How far the player's money is from the next withdrawal, at the table. */
export abstract class IWithdrawProcessBus {
  /** Asks the server for the target. */
  abstract Update(): void;
  /** In hundredths of a yuan. */
  abstract UpdateTarget(cashTarget: number): void;
}

/** What a seat's player has withdrawn so far, in yuan. */
export abstract class IWithDrawTipModel extends IModel implements IToken {
  abstract id: number;
  abstract money: number;
}

export abstract class IWithDrawTipView extends IActivableView implements ITokenView {
  abstract get id(): number;
  abstract set money(v: string);
}

/** Shows each amount at its seat. */
export abstract class IWithDrawTipBus extends IProcesser<IWithDrawTipModel[]> {}

export abstract class IWithDrawTipViewBus extends IProcesser1<IWithDrawTipModel, IWithDrawTipView> {}
