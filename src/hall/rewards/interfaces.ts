import type { PlatformText } from '../../connection';
import { Component, type Point, type SceneNode } from '../../engine';
import { IModel, IProcesser, IProcesser1, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { IFinishModel } from '../../table/round/interfaces';
import { IPopUpView, type PopupType } from '../../toolkit';

// gold ingots

/** Gold ingots, as their labels show them. */
export interface IGold extends IModel {
  gold: number;
}

export abstract class IGoldView extends IViewModel {
  abstract set gold(v: string);
}

/** Paints every label of the own balance. */
export abstract class IGoldBus extends IProcesser<IGold> {}

export abstract class IGoldViewBus extends IProcesser1<IGold, IGoldView> {}

// rewarded videos

/** Stands beside the button of a rewarded video and acts on its outcome. */
export abstract class AAdFinish extends Component {
  /** Whether the video was watched to its end. */
  onAdFinish(_isReward: boolean): void {}
}

/** A button that plays a rewarded video, or grants at once while its icon is off. */
export interface IAdButtonView extends IViewModel {
  set isIconShow(v: boolean);
}

/** What the player is told before the next video. */
export abstract class IToastModel extends IModel {
  videoTips?: string;
}

export abstract class IBeforeAdShow {
  /** The player has asked for the video. */
  abstract BeforeClickShow(): void;
  /** A close button plays the video instead. */
  abstract BeforeForceShow(): void;
}

export abstract class IVideoTipsDriving {
  abstract show(): void;
}

export abstract class IVideoTipsPassive {
  /** What can be withdrawn next, in hundredths of a yuan. */
  abstract cash_target: number;
  abstract show(): void;
}

/** Turns the close button of a pop-up into one that plays the pop-up's video, and back. */
export abstract class IPopupCloseBus {
  abstract SetActive(type: PopupType, active: boolean): void;
}

// the claim of a reward, and what it brings

export const { AuxiliaryType } = proto;
export type AuxiliaryType = proto.AuxiliaryType;

@protoType(proto.ReqAuxiliaryReward.code)
export class IAuxiliaryProto extends IProto {
  type!: AuxiliaryType;
  /** As the server has given it with the offer. */
  ad_type!: PlatformText;
  /** The prize of the turntable; empty for all else. */
  auxiliary_sub_id!: string;
}

@protoRef(IAuxiliaryProto)
export class IAuxiliaryResProto extends IProto {
  value!: proto.AckAuxiliaryReward;
}

/** An amount as the platform writes it. */
export type Amount = number | string;

/** What a claim has brought. Each kind of claim has some of these. */
export interface AwardEntry {
  /** In yuan. */
  cash?: Amount;
  gold?: Amount;
  card_recorder?: Amount;
  /** Looks at the bottom cards. */
  watch_hand?: Amount;
  reward_num?: Amount;
  reward_type?: Amount;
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

/** All awards of a claim, and gold on top of them. */
export type Awards = { gold?: Amount } & { [K in AwardKey]?: AwardEntry | null };

/** Pays out one kind of award. */
export interface IAuxiliaryAward {
  readonly key: AwardKey;
  /** The balances have changed. */
  readonly getUserInfo: boolean;
  /** Given all awards before its own entry. */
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

/** Stamps a reward request with the advertisement that the player has seen. */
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
  /** Looks at the bottom cards. */
  CardHole = 4,
  /** Cash that is withdrawn at once. */
  Extract = 5,
}

export interface GainItemData {
  rewardType: RewardType;
  /** As the pop-up shows it, without unit. */
  rewardNum?: PlatformText;
}

/** The reward pop-up, for those who open and close it. */
export abstract class GainPopView extends IPopUpView {}

/** Shows what the player has won in another pop-up. */
export abstract class IGainBus {
  /** Afterwards `gainCloseCallBack` is called; without it the pop-up of the given type closes too. */
  abstract ShowAfterClosePop(
    items: GainItemData[],
    closeWindowType: PopupType,
    gainCloseCallBack?: () => void,
  ): void;
  abstract getGainItems(): GainItemData[] | undefined;
  /** Empty while no reward shows. */
  abstract getCloseWindowTypeName(): string;
}

/** Fills the reward pop-up. Gold ingots are taken out of the list that it is given. */
export abstract class IGainProcesser extends IProcesser<GainItemData[]> {
  abstract ProcessAndShow(items: GainItemData[]): void;
}

/** Opens the reward pop-up, unless the guide keeps it shut. */
export abstract class IGainViewShow {
  abstract setActive(t: boolean): void;
}

/** How some rewards lie beside each other. */
export interface GainLayout {
  places: Point[];
  scale: number;
}

export abstract class IGainView extends IViewModel {
  /** Below it lie the rewards. */
  abstract contents: SceneNode;
  /** By the number of rewards. */
  abstract layouts: Record<number, GainLayout>;
  abstract destroyItem(): void;
  abstract setBgscale(v: number): void;
}

// what flies to the counters

/** Coins that fly to the player's cash. */
export abstract class IGoldAnimUse {
  /** From a point of the world. */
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

// the red packet of a new player

export abstract class GuideRedPacketPopUp extends IPopUpView {}
