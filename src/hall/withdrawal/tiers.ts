/*
 * Turns the server's list of withdrawal amounts into the selectable tiers of the withdrawal page.
 * ExtarctDealer opens the page if it is awaited, converts and filters the list, stores it in place
 * of the previous collection and passes it to ExtractBus, which fills the lists. A tap on a tier,
 * or the dealer itself, then calls ExtractItemTri.Do, which looks up the tier in the stored
 * collection, marks it and updates the info panel. The withdrawal button takes its request from
 * ExtractItemTri.item, so the collection must be stored before a tier is selected.
 */
import {
  IMoneyBus,
  numberOf,
  type PlatformNumber,
  type PlatformText,
  readReply,
  ToStr,
  textOf,
} from '../../connection';
import {
  type Class,
  Component,
  type Label,
  log,
  type RichText,
  type SceneNode,
  type Sprite,
} from '../../engine';
import {
  AutoBind,
  autoJoin,
  Clear,
  FindWihtIdDo,
  type INet,
  type IProtoDealer,
  objectMgr,
} from '../../framework';
import { IPopUpBus, ListView, ListViewBus, StateView } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import { showRefusal } from '../rewards/refusals';
import {
  ExtractViewPopUp,
  IExtractBus,
  IExtractCollection,
  IExtractInfoBus,
  IExtractInfoView,
  type IExtractItem,
  IExtractItemBus,
  IExtractItemTri,
  type IExtractItemView,
  IExtractPageBus,
  IExtractRes,
  IExtractView,
} from './interfaces';
import { unconfirmed } from './withdraw';

enum TierState {
  Selected = 0,
  Unselected = 1,
}

@AutoBind(IExtractBus)
export class ExtractBus extends ListViewBus<IExtractItem, IExtractItemView> implements IExtractBus {
  override Process(collection: IExtractCollection): void {
    // Tiers reach only the lists whose id equals that of the collection.
    FindWihtIdDo(objectMgr.GetNewedObjects(IExtractView), collection.id, view =>
      this.ProcessInternal(collection, view),
    );
  }

  protected getItemViewBusType(): Class<IExtractItemBus> {
    return IExtractItemBus;
  }

  protected getListViewInterfaceType(): Class<IExtractView> {
    return IExtractView;
  }
}

@AutoBind(IExtractItemBus)
export class ExtractItemBus implements IExtractItemBus {
  Process({ id, amount, display_content, canPlayAni }: IExtractItem, view: IExtractItemView): void {
    view.amount = `${amount}`;
    const badge = textOf(display_content);
    view.limitCount = badge;
    // Without a text the background of the badge is hidden too, or an empty badge would remain.
    view.setLimitVisable(badge !== '');
    view.id = id;
    view.setAniNodeActivity(canPlayAni);
  }

  /** Returns the label for the number of withdrawals left. */
  countText(count: number): string {
    // A count of 3 gives 剩余3次, and 1,000,001 gives 不限次数. Exactly 1,000,000 is still shown as a
    // number.
    if (count === 0) return '';
    return count > 1_000_000 ? '不限次数' : `剩余${count}次`;
  }
}

export class ExtractView extends ListView<IExtractItemView> implements IExtractView {
  scrollId = 0;

  get id(): number {
    return this.scrollId;
  }

  onLoad(): void {
    objectMgr.AddToNewed(IExtractView, this);
    objectMgr.Single(IExtractItemTri).Do(); // forgets the tier that was selected before the last login
  }

  protected getItemViewComponent(node: SceneNode): ExtractItemView {
    return node.get(ExtractItemView)!;
  }
}

export class ExtractItemView extends Component implements IExtractItemView {
  amountTxt!: Label;
  amountTxt2?: Label;
  limitTxtBg!: SceneNode;
  limitTxt!: Label;
  aniNode?: SceneNode;
  /**
   * Position of the tier in the server's list, overwritten by ExtractItemBus whenever the row is
   * filled.
   */
  id = 0;

  start(): void {
    this.node.on('click', () => {
      if (this.state) this.state.state = TierState.Selected;
      log('itemid', this.id);
      // The id is read at the moment of the tap, because a newer list may have given this row
      // another tier.
      objectMgr.Single(IExtractItemTri).Do(this.id);
    });
  }

  get state(): StateView | undefined {
    return this.node.get(StateView);
  }

  set amount(v: string) {
    this.amountTxt.text = v;
    if (this.amountTxt2) this.amountTxt2.text = v;
  }

  set limitCount(v: string) {
    this.limitTxt.text = v;
  }

  setLimitVisable(visible: boolean): void {
    this.limitTxtBg.active = visible;
  }

  /** Does nothing, because tiers have no animation. */
  setAniNodeActivity(): void {}
}

@AutoBind(IExtractItemTri)
export class ExtractItemTri implements IExtractItemTri {
  /**
   * The selected tier, or undefined if none is selected; the withdrawal button then does nothing.
   */
  item?: IExtractItem;

  /**
   * Selects the tier with this id and unselects all others. Without an id, or with the id of a
   * tier that is filtered out, no tier remains selected.
   */
  Do(id?: number): void {
    for (const { array } of objectMgr.GetNewedObjects(IExtractView)) {
      for (const { state, id: own } of array)
        if (state) state.state = own === id ? TierState.Selected : TierState.Unselected;
    }
    const tiers = objectMgr.GetNewedObjects(IExtractCollection).flatMap(({ array }) => array);
    this.item = tiers.find(tier => tier.id === id);
    // Without a selection the info panel keeps its last content.
    if (!this.item) return;
    objectMgr.Single(IExtractInfoBus).Process(this.item);
    objectMgr.Single(IExtractPageBus).setInfoActivity(this.item.extract_type);
  }
}

@AutoBind(IExtractInfoBus)
export class ExtractInfoBus implements IExtractInfoBus {
  Process({ title, head_desc, progress }: IExtractItem): void {
    for (const view of objectMgr.GetNewedObjects(IExtractInfoView)) {
      view.title = title;
      view.desc = head_desc;
      view.pro = progress;
    }
  }
}

export class ExtractInfoView extends Component implements IExtractInfoView {
  titleTxt?: Label;
  descTxt!: RichText;
  bar!: Sprite;

  onLoad(): void {
    objectMgr.AddToNewed(IExtractInfoView, this);
  }

  /** Does nothing, because the panel only shows the condition and the progress. */
  set title(_v: string) {}

  set desc(v: string) {
    this.descTxt.text = v;
  }

  /**
   * Takes a fraction, so a progress of 33 percent arrives here as 0.33.
   */
  set pro(v: number) {
    this.bar.filled = v;
  }
}

interface Tier {
  /** Amount in hundredths of a yuan. */
  amount?: PlatformNumber;
  count?: PlatformNumber;
  limit_count?: PlatformNumber;
  extract_id?: PlatformText;
  extract_type?: PlatformText;
  status?: PlatformNumber;
  display_content?: PlatformText;
  /** `content` is the progress in percent. */
  desc?: { title?: PlatformText; head?: PlatformText; content?: PlatformNumber } | null;
}

interface Dashboard {
  notice?: PlatformText;
  /** `extract_list` can be null if there are no tiers. */
  extract_cash?: { title_dec?: PlatformText; extract_list?: Tier[] | null } | null;
}

/**
 * Id of the collection of cash tiers; a list must have the same id to show them.
 */
const CASH = 1;

/** Lists the available tiers. Opens the withdrawal page if the player is waiting for it. */
@autoJoin(IExtractRes)
export class ExtarctDealer implements IProtoDealer<IExtractRes> {
  Deal(_net: INet, { data: reply }: IExtractRes): void {
    const page = objectMgr.Single(IExtractPageBus);
    // Kept in a variable because the flag is cleared below, while the choice of the tier and the
    // message for a refusal still depend on it.
    const isOpening = page.isAwaited;
    if (isOpening || page.isOpen) {
      // The page opens before the reply is read, so it appears even if the reply turns out to be a
      // refusal. Opening it first also lets its lists register in onLoad before ExtractBus looks
      // for them.
      objectMgr.Single(IPopUpBus).SetActiveImmediately(ExtractViewPopUp, true);
    }
    // Cleared for failed replies too, so that a later reply cannot open the page again after the
    // player has closed it.
    page.isAwaited = false;
    log('提现页面返回数据:', ToStr(reply.jsonResp));
    const { code, message, data } = readReply<Dashboard>(reply) ?? {};
    const { notice, extract_cash } = data ?? {};
    // A missing list means that the reply has no tiers to offer, and the old ones stay. A list of
    // null is valid and empties the page. A refusal is reported only to a player who is waiting
    // for the page.
    if (extract_cash?.extract_list === undefined) {
      if (isOpening && code !== 0) showRefusal(message);
      return;
    }

    const tiers = this.createItems(extract_cash.extract_list ?? []);
    log('cashList:', tiers);
    // A `limit_count` of 0 means no limit, so such a tier stays even with a `count` of 0. With a
    // limit of 1, a count of 0 hides the tier and a count of 2 keeps it.
    const array = tiers.filter(({ limit_count, count }) => !limit_count || count !== 0);
    const collection = { id: CASH, array };
    // ExtractItemTri searches all stored collections, so an old one left here could supply an
    // outdated tier.
    Clear(objectMgr.GetNewedObjects(IExtractCollection));
    objectMgr.AddToNewed(IExtractCollection, collection);
    objectMgr.Single(IExtractBus).Process(collection);

    // This reply carries no balance, so the page gets the amounts that the lobby already holds.
    const { cash, gold } = objectMgr.Single(ILobby);
    const { title_dec } = extract_cash;
    page.Process({ cash, gold, desc: textOf(notice), cashTitle: textOf(title_dec), goldTitle: '' });
    const selection = objectMgr.Single(IExtractItemTri);
    // Compares `extract_id` because `id` is only a position: if 1, 10 and 300 yuan become 10 and
    // 300, the tier of 10 yuan moves from id 1 to id 0.
    const kept = array.find(({ extract_id }) => extract_id === selection.item?.extract_id);
    // The first visible tier if `openFrom` is 1. Otherwise id 0, which selects nothing if the
    // first tier of the server's list is hidden.
    const first = page.openFrom === 1 ? array[0]?.id : 0;
    // Opening the page starts with the default tier, whatever was selected before.
    if (isOpening) selection.Do(first);
    else if (kept) selection.Do(kept.id);
    // A player who has seen no success message will tap again, which must not withdraw another amount.
    else selection.Do(unconfirmed.tier ? undefined : first);
  }

  /**
   * Converts the server's tiers, with amounts in yuan and progress as a fraction. Ids are given
   * before used-up tiers are filtered out, so hidden tiers leave gaps: if the first two of four
   * are hidden, the visible ones have the ids 2 and 3.
   */
  private createItems(list: readonly Tier[]): IExtractItem[] {
    return list.map(({ desc, ...tier }, id) => ({
      id,
      count: numberOf(tier.count),
      amount: objectMgr.Single(IMoneyBus).ToView(numberOf(tier.amount)),
      title: textOf(desc?.title),
      head_desc: textOf(desc?.head),
      progress: numberOf(desc?.content) / 100,
      limit_count: numberOf(tier.limit_count),
      extract_id: textOf(tier.extract_id),
      extract_type: textOf(tier.extract_type),
      canPlayAni: numberOf(tier.status) === 1,
      display_content: tier.display_content,
    }));
  }
}
