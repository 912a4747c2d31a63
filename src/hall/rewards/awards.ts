/*
 * Turns the entries of a claim reply into items for the reward pop-up. The caller first hands over
 * the whole reply with `SetOrgionData` and then the single entry with `dealData`, which builds the
 * items, adds the bonus gold of the reply and passes them to `IGainBus`. Subclasses supply the key
 * of their entry, the items and the type of the pop-up. Some also update a counter elsewhere in
 * the game, and `LevelAward` shows nothing.
 */
import { numberOf } from '../../connection';
import { log } from '../../engine';
import { objectMgr } from '../../framework';
import { ICardLookerBus } from '../../table/cards/interfaces';
import type { PopupType } from '../../toolkit';
import {
  CardRecorderPopView,
  DailyPopView,
  DiamondVideoPop,
  FreeRedEnvelopePopView,
  IRecorderButtonBus,
  LevelRewardPop,
  LuckyRedPacketPopView,
} from '../gifts/interfaces';
import { WinRepeatedlyPopView } from '../winStreak/interfaces';
import {
  type AwardEntry,
  type AwardKey,
  type Awards,
  type GainItemData,
  type IAuxiliaryAward,
  IGainBus,
  RewardType,
} from './interfaces';

const { RedEnvelope, Lngots, CardRemember, CardHole } = RewardType;

/** Shows a reward in the reward pop-up. */
export abstract class AAuxiliaryAward implements IAuxiliaryAward {
  abstract readonly key: AwardKey;
  /**
   * If true, the handler of the reply requests the new balances after this reward.
   */
  readonly getUserInfo: boolean = true;
  private originalData?: Awards;

  protected abstract getAwardArray(entry: AwardEntry): GainItemData[];
  protected abstract getPopUpType(): PopupType;

  /**
   * Has to be called before `dealData`, because the bonus gold is read from this data and not from
   * the entry.
   */
  SetOrgionData(data: Awards): void {
    this.originalData = data;
  }

  dealData(entry: AwardEntry): void {
    objectMgr.Single(IGainBus).ShowAfterClosePop(this.getItems(entry), this.getPopUpType());
  }

  protected getItems(entry: AwardEntry): GainItemData[] {
    const items = this.getAwardArray(entry);
    this.addextra(items, entry);
    return items;
  }

  /** Adds the bonus gold to the displayed rewards. */
  private addextra(items: GainItemData[], entry: AwardEntry): void {
    const extra = this.originalData?.gold;
    // The bonus is used once. Another `dealData` without a new `SetOrgionData` adds no bonus.
    this.originalData = undefined;
    // A bonus of 0 adds no item.
    if (!numberOf(extra)) return;
    // An entry without gold of its own gets a separate item: cash 66 with a bonus of 20 shows the
    // cash and '20' gold.
    if (entry.gold == null) items.push({ rewardType: Lngots, rewardNum: `${extra}` });
    else {
      // An entry with its own gold shows one sum: 50 and a bonus of '20' become '70'. If the
      // subclass doesn't list gold among its items, there is nothing to change and the bonus isn't
      // displayed.
      const gold = items.find(({ rewardType }) => rewardType === Lngots);
      if (gold) gold.rewardNum = this.formatExGold(numberOf(entry.gold), numberOf(extra));
    }
  }

  /**
   * Takes numbers because the reply may contain strings, for which `+` would join '50' and '20' to
   * '5020'.
   */
  private formatExGold(gold: number, extra: number): string {
    return `${gold + extra}`;
  }
}

/** A reward in cash. */
export abstract class AwardBase extends AAuxiliaryAward {
  protected getAwardArray({ cash }: AwardEntry): GainItemData[] {
    return [{ rewardType: RedEnvelope, rewardNum: cash }];
  }
}

export class DailyAward extends AAuxiliaryAward {
  readonly key = 'daily_gift_reward';

  protected getAwardArray({ cash, card_recorder, watch_hand }: AwardEntry): GainItemData[] {
    return [
      { rewardType: RedEnvelope, rewardNum: cash },
      { rewardType: CardRemember, rewardNum: card_recorder },
      { rewardType: CardHole, rewardNum: watch_hand },
    ];
  }

  protected getPopUpType(): PopupType {
    return DailyPopView;
  }

  override dealData(entry: AwardEntry): void {
    const { cash, card_recorder, watch_hand } = entry;
    log(`cash${cash}card_recorder${card_recorder} watch_hand${watch_hand}`);
    super.dealData(entry);
    // Passes on the claimed number of `watch_hand`, so that the count at the table changes without
    // waiting for new user data.
    objectMgr.Single(ICardLookerBus).Process(numberOf(watch_hand));
  }
}

export class FreeRedAward extends AwardBase {
  readonly key = 'free_red_reward';

  protected getPopUpType(): PopupType {
    return FreeRedEnvelopePopView;
  }
}

export class WinRepeatedlyAward extends AwardBase {
  readonly key = 'match_reward';

  protected getPopUpType(): PopupType {
    return WinRepeatedlyPopView;
  }
}

export class DiamondVideoAward extends AwardBase {
  readonly key = 'watch_videos_reward';

  /**
   * Replaces the cash item with gold. The entry's gold is therefore found in `addextra` and
   * combined with the bonus.
   */
  protected override getAwardArray({ gold }: AwardEntry): GainItemData[] {
    return [{ rewardType: Lngots, rewardNum: gold }];
  }

  protected getPopUpType(): PopupType {
    return DiamondVideoPop;
  }
}

export class LuckyRedPacketAward extends AwardBase {
  readonly key = 'lucky_red_reward';

  protected getPopUpType(): PopupType {
    return LuckyRedPacketPopView;
  }
}

export class CardRecorderAward extends AAuxiliaryAward {
  readonly key = 'card_recorder_reward';

  protected getAwardArray({ reward_num }: AwardEntry): GainItemData[] {
    return [{ rewardType: CardRemember, rewardNum: reward_num }];
  }

  protected getPopUpType(): PopupType {
    return CardRecorderPopView;
  }

  /**
   * Besides showing the reward, passes the new count to the recorder button.
   */
  override dealData(entry: AwardEntry): void {
    super.dealData(entry);
    log('card_recorder_reward', entry.reward_num);
    objectMgr.Single(IRecorderButtonBus).Process({ count: numberOf(entry.reward_num) });
  }
}

/**
 * Although nothing is shown, the entry needs a class of its own: `getUserInfo` stays true, so the
 * balances are still requested after a level reward.
 */
export class LevelAward extends AwardBase {
  readonly key = 'level_gift';

  protected getPopUpType(): PopupType {
    return LevelRewardPop;
  }

  /** Overridden so that the reward pop-up does not open. */
  override dealData(): void {
    log('等级奖励领取........');
  }
}
