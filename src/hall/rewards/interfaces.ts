import type { PlatformNumber, PlatformText } from '../../connection';
import { Component, type Point, type SceneNode } from '../../engine';
import {
  type IClearable,
  type ICollection,
  ICollectionView,
  type IId,
  IModel,
  IProcesser,
  IProcesser1,
  IProto,
  IViewModel,
  protoRef,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import type { IFinishModel } from '../../table/round/interfaces';
import { IPopUpView, type PopupType } from '../../toolkit';

// gold ingots

/** The player's gold ingots. */
export interface IGold extends IModel {
  gold: number;
}

export abstract class IGoldView extends IViewModel {
  abstract set gold(v: string);
}

/** Updates every label that shows the player's gold. */
export abstract class IGoldBus extends IProcesser<IGold> {}

export abstract class IGoldViewBus extends IProcesser1<IGold, IGoldView> {}

// rewarded videos

/** Reacts to the outcome of a rewarded video. Belongs on the same node as the video button. */
export abstract class AAdFinish extends Component {
  /** Identifies the reward for a video that starts now. Another reward may be on offer when the video ends. */
  get offer(): string | undefined {
    return undefined;
  }

  /** `_isReward` is true if the player watched the whole video. `_offer` is what `offer` was at its start. */
  onAdFinish(_isReward: boolean, _offer?: string): void {}
}

/** A button for a rewarded video. While its icon is hidden, it grants the reward without a video. */
export interface IAdButtonView extends IViewModel {
  set isIconShow(v: boolean);
}

/** An offer that may end while the client is not connected, or that the player may use on another phone. */
export abstract class IOffer {
  /** Called after a login. Requests the offer again if its window is open. */
  abstract renew(): void;
}

export abstract class IToastModel extends IModel {
  /** The tip that is shown before the next video. */
  videoTips?: string;
}

export abstract class IBeforeAdShow {
  /** Shows a tip when the player taps a video button. */
  abstract BeforeClickShow(): void;
  /** Shows a tip when a close button starts a video instead of closing the window. */
  abstract BeforeForceShow(): void;
}

export abstract class IVideoTipsDriving {
  abstract show(): void;
}

export abstract class IVideoTipsPassive {
  /** Amount of the next withdrawal, in hundredths of a yuan. The tips do not use it at present. */
  abstract cash_target: number;
  abstract show(): void;
}

/** Defines whether a pop-up's close button starts a video (`active`) or closes the pop-up. */
export abstract class IPopupCloseBus {
  abstract SetActive(type: PopupType, active: boolean): void;
}

// claims and rewards

/** Disables video buttons while a claim is pending, because another video would earn no reward. */
export abstract class IPendingClaims implements IClearable {
  abstract readonly isEmpty: boolean;
  abstract add(button: SceneNode): void;
  /** Enables the buttons again, after a reply or a lost connection. */
  abstract Clear(): void;
}

export const { AuxiliaryType } = proto;
export type AuxiliaryType = proto.AuxiliaryType;

@protoType(proto.ReqAuxiliaryReward.code)
export class IAuxiliaryProto extends IProto {
  type!: AuxiliaryType;
  /** Identifies the server's offer. The claim must contain this value. */
  ad_type!: PlatformText;
  /** Id of the claimed wheel prize. Empty for other rewards. */
  auxiliary_sub_id!: string;
}

@protoRef(IAuxiliaryProto)
export class IAuxiliaryResProto extends IProto {
  value!: proto.AckAuxiliaryReward;
}

/** The content of a reward. Each kind of reward uses some of these fields. */
export interface AwardEntry {
  /** Amount of cash in yuan. */
  cash?: PlatformNumber;
  gold?: PlatformNumber;
  card_recorder?: PlatformNumber;
  /** Number of peek items. */
  watch_hand?: PlatformNumber;
  reward_num?: PlatformNumber;
  reward_type?: PlatformNumber;
}

export type AwardKey =
  | 'daily_gift_reward'
  | 'free_red_reward'
  | 'match_reward'
  | 'watch_videos_reward'
  | 'lucky_red_reward'
  | 'card_recorder_reward'
  | 'turntable_reward'
  | 'level_gift';

/** The rewards for one claim. `gold` is paid in addition to the other rewards. */
export type Awards = { gold?: PlatformNumber } & { [K in AwardKey]?: AwardEntry | null };

/** Handles one kind of reward. */
export interface IAuxiliaryAward {
  readonly key: AwardKey;
  /** Whether the client requests the player's balances after collecting the reward. */
  readonly getUserInfo: boolean;
  /** Stores all rewards from the server's reply. Must be called before `dealData`. */
  SetOrgionData(data: Awards): void;
  /** Shows the reward and updates the player's items. */
  dealData(entry: AwardEntry): void;
}

export abstract class IVideoAdInfo extends IModel {
  abstract cpm: number;
  abstract ad_id: string;
  abstract ad_source: string;
  abstract ad_close: string;
  abstract is_app: string;
}

/** Adds the data of the watched advertisement to a reward request. */
export abstract class IVideoAdInfoSeter {
  abstract Set(request: proto.ReqGetAdAward | proto.ReqReceiveTask | proto.ReqAuxiliaryReward): void;
}

// the reward pop-up

export enum RewardType {
  None = 0,
  /** Cash in yuan. */
  RedEnvelope = 1,
  /** Gold ingots. */
  Lngots = 2,
  CardRemember = 3,
  /** Peek items. */
  CardHole = 4,
  /** Cash that is paid out immediately. */
  Extract = 5,
}

export interface GainItemData {
  rewardType: RewardType;
  /** The displayed amount, without a unit. */
  rewardNum?: PlatformText;
}

/** The reward pop-up. */
export abstract class GainPopView extends IPopUpView {}

/** Shows rewards in the reward pop-up. */
export abstract class IGainBus {
  /**
   * Opens the reward pop-up. When the player closes it, calls `gainCloseCallBack`. By default, this callback
   * closes the pop-up that offered the rewards.
   */
  abstract ShowAfterClosePop(
    items: GainItemData[],
    closeWindowType: PopupType,
    gainCloseCallBack?: () => void,
  ): void;
  abstract getGainItems(): GainItemData[] | undefined;
  /** Name of the pop-up that offered the displayed rewards. Empty while no reward is shown. */
  abstract getCloseWindowTypeName(): string;
}

/** Fills the reward pop-up. Gold ingots are not shown, and are removed from the given array. */
export abstract class IGainProcesser extends IProcesser<GainItemData[]> {
  abstract ProcessAndShow(items: GainItemData[]): void;
}

/** Opens or closes the reward pop-up. Does not open it while the guide suppresses it. */
export abstract class IGainViewShow {
  abstract setActive(t: boolean): void;
}

/** Positions and scale for a given number of rewards. */
export interface GainLayout {
  places: Point[];
  scale: number;
}

export abstract class IGainView extends IViewModel {
  /** Parent node of the rewards. */
  abstract contents: SceneNode;
  /** Layouts of the pop-up, indexed by the number of rewards. */
  abstract layouts: Record<number, GainLayout>;
  abstract destroyItem(): void;
  abstract setBgscale(v: number): void;
}

// coins that fly to the balance

/** Makes coins fly to the player's balance. */
export abstract class IGoldAnimUse {
  /** The coins start at `startWorld`, in world coordinates. */
  abstract playAnimtion(startWorld: Point): void;
}

/** The last settlement. Its data decides, for example, whether coins fly when the settlement window closes. */
export abstract class IFinishCloseUseGoldAnim extends IModel {
  data?: IFinishModel;
}

// the red packet for new players

export abstract class GuideRedPacketPopUp extends IPopUpView {}

// lists of rewards

export interface IItem extends IModel {
  /** One of the `RewardType` values. */
  id: number;
  count: number;
}

export interface IItemView extends IViewModel {
  set itemName(v: string);
  set count(v: string);
  /** Path of the image. */
  set picName(v: string);
  scaleIcon(scale: Point): void;
}

export abstract class IItemViewBus extends IProcesser1<IItem, IItemView> {}

export enum ItemsType {
  None = 0,
  Daily = 1,
  Lottery = 2,
  Finsih = 3,
}

export interface IItemsModel extends ICollection<IItem>, IId {
  /** One of the `ItemsType` values. */
  id: number;
}

export abstract class IItemsView extends ICollectionView<IItemView> implements IId {
  abstract readonly id: number;
}

/** Shows a list of rewards in the view that has the list's id. */
export abstract class IItemsBus extends IProcesser<IItemsModel> {}

export abstract class IItemsViewBus extends IProcesser1<IItemsModel, IItemsView> {}
