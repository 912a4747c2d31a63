import {
  type IClearable,
  ICollection,
  ICollectionView,
  IModel,
  IProcesser,
  IProcesser1,
  IViewModel,
} from '../../framework';
import { IActivableView, type IAnimView, type IStateView } from '../../toolkit/interfaces';
import type { ICards } from '../cards/interfaces';
import type { RuleType } from '../plays/interfaces';
import type { AppUIType } from '../round/interfaces';
import type { ICountDownModel, IToken, ITokenView } from '../turns/interfaces';

// people

export abstract class IUserModle extends IModel {
  name?: string;
  headUrl?: string;
  /** In yuan. */
  money?: number;
}

export abstract class IUserView extends IViewModel {
  abstract set name(v: string);
  abstract set headUrl(v: string);
  abstract set money(v: string);
}

/** Paints every view of the own user. */
export abstract class IUserBus extends IProcesser<IUserModle> {}

export abstract class IUserViewBus extends IProcesser1<IUserModle, IUserView> {
  /** Long names are cut short. */
  abstract formatName(name: string): string;
}

/** The signed-in player. */
export abstract class IOwnUserModel extends IModel {
  /** The server's user id. */
  userId?: number;
  /** The same record that the own seat has. */
  abstract userInfo: IUserModle;
  /** Gold ingots. */
  diamond?: number;
}

/** `Process` takes over all of another model. */
export abstract class IOwnUserBus extends IProcesser<IOwnUserModel> {
  /** Takes name, head and money, and asks how far the next withdrawal is. */
  abstract UpdateUserinfo(userInfo: IUserModle): void;
  /** In yuan. */
  abstract UpdateMoney(money: number): void;
  abstract UpdateDiamond(diamond: number): void;
  /** Paints the model again. */
  abstract Update(): void;
}

// seats

export abstract class IPlayerModel extends IModel implements IToken {
  abstract id: number;
  abstract info: IUserModle;
}

/** Who sits at the table. */
export abstract class IPlayersModel extends ICollection<IPlayerModel> {}

export abstract class IPlayerView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract get userView(): IUserView;
}

/** Fades a seat in; `Clear` makes it invisible at once. */
export abstract class IPlayerAnimView extends IViewModel implements IAnimView, IClearable {
  abstract Play(): void;
  abstract Clear(): void;
}

/** `Process` paints seats; `Clear` makes all of them invisible. */
export abstract class IPlayerBus extends IProcesser<IPlayerModel[]> implements IClearable {
  abstract Clear(): void;
  /** Fades all seats in. */
  abstract Show(): void;
  /** Paints who sits at the table now. */
  abstract ProcessPlayers(): void;
}

export abstract class IPlayerViewBus extends IProcesser1<IPlayerModel, IPlayerView> {}

// diamonds

export abstract class IDiamond extends IModel {
  abstract value: number;
  abstract money: number;
}

export abstract class IDiamondView extends IViewModel {
  abstract set value(v: string);
  abstract set money(v: string);
}

export abstract class IDiamondViewBus extends IProcesser1<IDiamond, IDiamondView> {}

// money

export abstract class IMoneyFormator {
  /** Yuan as a text: "1.50元". */
  abstract format(m: number, fixed?: number): string;
}

/** What a seat has gained or lost. */
export abstract class IMondyTipModel extends IModel implements IToken {
  abstract id: number;
  /** In yuan, without sign. */
  abstract mondy: number;
  /** 0 for a gain, else a loss. */
  abstract win: number;
}

/** The tips of the last settlement. */
export abstract class IMoneyTipsModel extends ICollection<IMondyTipModel> {}

export abstract class IMoneyTipView extends IViewModel implements ITokenView {
  abstract get win(): IStateView | undefined;
  abstract get id(): number;
  abstract set gold(v: string);
  abstract get anim(): IAnimView | undefined;
}

/** Shows each tip at its seat. */
export abstract class IMoneyTipBus extends IProcesser<IMondyTipModel[]> {}

export abstract class IMoneyTipViewBus extends IProcesser1<IMondyTipModel, IMoneyTipView> {}

/** What a bomb has brought or cost during a hand. */
export abstract class IBoomFinishView extends IMoneyTipView {}

export abstract class IBoomFinishBus extends IProcesser<IMondyTipModel> {}

export abstract class IBoomFinishViewBus extends IProcesser1<IMondyTipModel, IBoomFinishView> {}

// scores

/** A bid. The bound one is the highest of the hand so far. */
export abstract class IScore extends IModel {
  abstract value: number;
}

/** What a player may call, in the order of the buttons. */
export abstract class IScores extends ICollection<IScore> {}

export abstract class IScoreView extends IViewModel {
  abstract set value(v: string);
}

export abstract class IScoresView extends ICollectionView<IScoreView> {}

/** Raises the score of the hand, never lowers it, and greys the calls that no longer raise it. */
export abstract class IScoreBus extends IProcesser<IScore> {}

/** The score on a call button. */
export abstract class IScoreViewBus extends IProcesser1<IScore, IScoreView> {}

/** The score of the hand, beside the bottom cards. */
export abstract class ILastScoreViewBus extends IProcesser1<IScore, IScoreView> {}

export abstract class IScoresViewBus extends IProcesser1<IScores, IScoresView> {}

// sounds

export abstract class IBgmBus {
  abstract Mute: boolean;
  /** Plays the tune of a canvas. */
  abstract PlayByType(type: AppUIType): void;
}

/** Plays an effect by its name. */
export abstract class IGameSound {
  abstract Play(name: string): void;
}

/** Calls out a bid. */
export abstract class ICallScoreSound {
  abstract Play(score: number): void;
}

export abstract class IPassSound {
  abstract Play(): void;
}

/** Calls out what a play is; a pass makes no sound here. */
export abstract class IOutCardSound {
  abstract Play(cards: ICards): void;
}

/** One voice of a play. */
export abstract class ICardTypeSound {
  abstract Play(type: RuleType, cards: ICards): void;
}

/** Calls out that one or two cards are left. */
export abstract class ICardCountSound {
  abstract Play(count: number): void;
}

// chat

export abstract class IChatModel extends IModel implements IToken {
  abstract id: number;
  abstract message: string;
}

/** The phrases to choose from. */
export abstract class IChatsModel extends ICollection<IChatModel> {}

/** The bubble of a seat, or a phrase in the dialog. */
export abstract class IChatView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract set message(v: string);
  abstract get anim(): IAnimView | undefined;
}

export abstract class IChatsView extends ICollectionView<IChatView> {}

/** Shows the dialog of phrases. */
export abstract class IChatsActiveView extends IActivableView {}

/** Has a seat say something. */
export abstract class IChatBus extends IProcesser<IChatModel> {}

export abstract class IChatViewBus extends IProcesser1<IChatModel, IChatView> {}

export abstract class IChatsViewBus extends IProcesser<IChatsModel> {}

export abstract class IChatsViewTri {
  /** Opens the dialog during a hand, or closes it. */
  abstract Run(): void;
  abstract Close(): void;
}

/** Has the other seats talk while someone thinks. */
export abstract class ISimpleAIChatBus implements IClearable {
  abstract Chat(countdown: ICountDownModel): void;
  abstract Clear(): void;
}
