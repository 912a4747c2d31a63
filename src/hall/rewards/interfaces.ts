import type { PlatformNumber, PlatformText } from '../../connection';
import { Component, type Point, type SceneNode } from '../../engine';
import {
  type IClearable,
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

/** Reacts to the outcome of the rewarded video whose button is on the same node. */
export abstract class AAdFinish extends Component {
  /** `_isReward` says whether the video was watched to the end. */
  onAdFinish(_isReward: boolean): void {}
}

/** A button that plays a rewarded video, or grants the reward without one while its icon is hidden. */
export interface IAdButtonView extends IViewModel {
  set isIconShow(v: boolean);
}

/** The tip shown before the next video. */
export abstract class IToastModel extends IModel {
  videoTips?: string;
}

export abstract class IBeforeAdShow {
  /** Called when the player has tapped a video button. */
  abstract BeforeClickShow(): void;
  /** Called when a close button plays the video instead of closing its window. */
  abstract BeforeForceShow(): void;
}

export abstract class IVideoTipsDriving {
  abstract show(): void;
}

export abstract class IVideoTipsPassive {
  /** Amount of the next withdrawal in hundredths of a yuan. */
  abstract cash_target: number;
  abstract show(): void;
}

/** Turns the close button of a pop-up into one that plays the pop-up's video, and back. */
export abstract class IPopupCloseBus {
  abstract SetActive(type: PopupType, active: boolean): void;
}

// claims and awards

/** Keeps a video button off while its claim waits for the reply, so that no video is watched for nothing. */
export abstract class IPendingClaims implements IClearable {
  abstract add(button: SceneNode): void;
  /** Turns the buttons on again. Called after each reply, and when the connection has been lost. */
  abstract Clear(): void;
}

export const { AuxiliaryType } = proto;
export type AuxiliaryType = proto.AuxiliaryType;

@protoType(proto.ReqAuxiliaryReward.code)
export class IAuxiliaryProto extends IProto {
  type!: AuxiliaryType;
  /** Received with the offer. */
  ad_type!: PlatformText;
  /** Id of the wheel's prize; empty for all other claims. */
  auxiliary_sub_id!: string;
}

@protoRef(IAuxiliaryProto)
export class IAuxiliaryResProto extends IProto {
  value!: proto.AckAuxiliaryReward;
}

/** The content of an award. Each kind of award has some of these fields. */
export interface AwardEntry {
  /** In yuan. */
  cash?: PlatformNumber;
  gold?: PlatformNumber;
  card_recorder?: PlatformNumber;
  /** Card lookers, which reveal the bottom cards. */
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

/** All awards of a claim, and extra gold. */
export type Awards = { gold?: PlatformNumber } & { [K in AwardKey]?: AwardEntry | null };

/** Handles one kind of award. */
export interface IAuxiliaryAward {
  readonly key: AwardKey;
  /** Whether the award changes the balances, so that they have to be requested again. */
  readonly getUserInfo: boolean;
  /** Receives all awards of the claim, before `dealData` is called with its own. */
  SetOrgionData(data: Awards): void;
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
  /** Cash, in yuan. */
  RedEnvelope = 1,
  /** Gold ingots. */
  Lngots = 2,
  CardRemember = 3,
  /** Card lookers, which reveal the bottom cards. */
  CardHole = 4,
  /** Cash that is paid out immediately. */
  Extract = 5,
}

export interface GainItemData {
  rewardType: RewardType;
  /** The amount as the pop-up shows it, without its unit. */
  rewardNum?: PlatformText;
}

/** The reward pop-up. */
export abstract class GainPopView extends IPopUpView {}

/** Shows the rewards that the player has won in another pop-up. */
export abstract class IGainBus {
  /** When the rewards are closed, calls `gainCloseCallBack` or, without one, closes the given pop-up. */
  abstract ShowAfterClosePop(
    items: GainItemData[],
    closeWindowType: PopupType,
    gainCloseCallBack?: () => void,
  ): void;
  abstract getGainItems(): GainItemData[] | undefined;
  /** Empty while no reward is shown. */
  abstract getCloseWindowTypeName(): string;
}

/** Fills the reward pop-up. Removes gold ingots from the given list. */
export abstract class IGainProcesser extends IProcesser<GainItemData[]> {
  abstract ProcessAndShow(items: GainItemData[]): void;
}

/** Opens or closes the reward pop-up, unless the guide suppresses it. */
export abstract class IGainViewShow {
  abstract setActive(t: boolean): void;
}

/** Positions and scale for a certain number of rewards. */
export interface GainLayout {
  places: Point[];
  scale: number;
}

export abstract class IGainView extends IViewModel {
  /** Parent node of the rewards. */
  abstract contents: SceneNode;
  /** Indexed by the number of rewards. */
  abstract layouts: Record<number, GainLayout>;
  abstract destroyItem(): void;
  abstract setBgscale(v: number): void;
}

// flying coins and rewards

/** Makes coins fly to the player's balance. */
export abstract class IGoldAnimUse {
  /** `startWorld` is in world coordinates. */
  abstract playAnimtion(startWorld: Point): void;
}

/** The last settlement, for the coins that fly when its window closes. */
export abstract class IFinishCloseUseGoldAnim extends IModel {
  data?: IFinishModel;
}

/** Cash and ingots that fly from the reward pop-up to their counters. */
export abstract class IFlayGainItemAni {
  abstract playCoinFlyAnim(types: RewardType[], count: number): void;
}

// the red packet for new players

export abstract class GuideRedPacketPopUp extends IPopUpView {}
