/*
 * Shows won rewards in a pop-up and, when that closes, finishes with the window that offered them.
 * `GainBus` remembers the offering window and hands the items to the processer, which fills each
 * registered `GainView` and then opens the pop-up. Items are built from a loaded prefab and placed
 * by a layout that depends on their number. The button's component closes the pop-up, which
 * triggers the bus's close handler and starts the coin animation.
 */
import { textOf } from '../../connection';
import {
  build,
  Component,
  type Label,
  type Picture,
  type Prefab,
  type SceneNode,
  type Sprite,
} from '../../engine';
import { AutoBind, getTypeName, IResLoader, objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { IPopUpBus, ISoundBus, type PopupType } from '../../toolkit';
import { closeButtonOf } from './closeByVideo';
import { CloseInRound } from './closeInRound';
import {
  type GainItemData,
  type GainLayout,
  GainPopView,
  IGainBus,
  IGainProcesser,
  IGainView,
  IGainViewShow,
  IGoldAnimUse,
  RewardType,
} from './interfaces';

interface PopInfo {
  type: PopupType;
  /** Whether the pop-up was closed before the reward arrived. If so, it must not be closed again. */
  isClosed: boolean;
  /** Seconds between closing this pop-up and opening the next pop-up in the queue. */
  delay?: number;
}

@AutoBind(IGainBus)
export class GainBus implements IGainBus {
  /** The pop-ups that offered the displayed rewards. The most recent pop-up is last. */
  private readonly stack: PopInfo[] = [];
  private gainItems?: GainItemData[];
  private closeWinType?: PopupType;
  private gainCloseCallBack?: () => void;
  /**
   * Kept in a field so that `Remove` gets the same function that was passed to `Add`.
   */
  private readonly callback = () => this.onGainClose();

  /**
   * Records where the reward came from, then fills and opens the reward pop-up. If that pop-up
   * does not exist, the offering window is closed at once and the callback is not called.
   */
  ShowAfterClosePop(items: GainItemData[], closeWindowType: PopupType, gainCloseCallBack?: () => void): void {
    const popUps = objectMgr.Single(IPopUpBus);
    this.gainItems = items;
    const window = popUps.GetPopup(GainPopView);
    if (!window) {
      popUps.SetActive(closeWindowType, false);
      return;
    }
    // If the guide suppresses the pop-up, no close event will follow for this reward, so nothing
    // is recorded for it. The items are still laid out below.
    if (objectMgr.Single(IGuideModel).isShowGainView) {
      this.closeWinType = closeWindowType;
      this.gainCloseCallBack = gainCloseCallBack;
      this.stack.push({
        type: closeWindowType,
        isClosed: popUps.GetPopup(closeWindowType)?.activable?.active === false,
        delay: closeButtonOf(closeWindowType)?.delayOpenNext,
      });
      window.onClose.Add(this.callback);
    }
    objectMgr.Single(IGainProcesser).ProcessAndShow(items);
  }

  getGainItems(): GainItemData[] | undefined {
    return this.gainItems;
  }

  getCloseWindowTypeName(): string {
    return this.closeWinType ? getTypeName(this.closeWinType) : '';
  }

  /**
   * Runs once the reward pop-up has closed. The callback, if there is one, replaces closing the
   * offering window. It is cleared before it is called, so it can show another reward with a new
   * callback without losing that one.
   */
  private onGainClose(): void {
    const popUps = objectMgr.Single(IPopUpBus);
    this.closeWinType = undefined;
    popUps.GetPopup(GainPopView)?.onClose.Remove(this.callback);
    const origin = this.stack.pop();
    const { gainCloseCallBack } = this;
    this.gainCloseCallBack = undefined;
    if (gainCloseCallBack) gainCloseCallBack();
    else if (origin && !origin.isClosed) popUps.SetActive(origin.type, false, origin.delay);
  }
}

/**
 * Fills the reward views. `shows` numbers the rewards, so that a prefab arriving late can be
 * recognised. If reward 2 starts while reward 1 is loading, the callbacks of reward 1 compare 1
 * with 2 and add nothing.
 */
export class GainProcesser implements IGainProcesser {
  private shows = 0;

  Process(items: GainItemData[]): void {
    this.shows++;
    for (const view of objectMgr.GetNewedObjects(IGainView)) {
      view.destroyItem();
      this.layout(items, view);
    }
  }

  /**
   * Fills the views before opening the pop-up, and the guide can still keep it closed.
   */
  ProcessAndShow(items: GainItemData[]): void {
    this.Process(items);
    objectMgr.Single(IGainViewShow).setActive(true);
  }

  /**
   * The number of items selects the layout, and a number without a layout shows nothing. A layout
   * must not have more places than its number of items, because each place reads the item with the
   * same index.
   */
  private layout(items: GainItemData[], { contents, layouts }: IGainView): void {
    const show = this.shows;
    const { places, scale } = layouts[items.length] ?? { places: [], scale: 1 };
    for (const [i, place] of places.entries()) {
      const { rewardType, rewardNum } = items[i]!;
      objectMgr.Single(IResLoader).Load<Prefab>('gain/prefab/gainItem', prefab => {
        if (show !== this.shows) return; // a newer reward is shown
        const item = build(prefab);
        contents.addChild(item);
        item.position = place;
        item.scale = { x: scale, y: scale };
        item.get(GainItem)?.init(rewardType, rewardNum);
      });
    }
  }
}

/** Leaves gold ingots out of the reward window, because the hall shows them in a separate counter. */
@AutoBind(IGainProcesser)
export class NoGoldGainProcesser extends GainProcesser {
  /**
   * Gold has to go first, because the layout depends on the length of the list. Cash plus ingots
   * then uses the layout for one item.
   */
  override Process(items: GainItemData[]): void {
    this.removeGold(items);
    super.Process(items);
  }

  /**
   * Changes the caller's array, so `GainBus.getGainItems` also returns the shortened list. Only
   * the first ingot entry is removed, and a later one stays.
   */
  private removeGold(items: GainItemData[]): void {
    const at = items.findIndex(({ rewardType }) => rewardType === RewardType.Lngots);
    if (at >= 0) items.splice(at, 1);
  }
}

@AutoBind(IGainViewShow)
export class GainViewShow implements IGainViewShow {
  setActive(t: boolean): void {
    if (objectMgr.Single(IGuideModel).isShowGainView)
      objectMgr.Single(IPopUpBus).SetActiveImmediately(GainPopView, t);
  }
}

/**
 * Registers itself on loading, which lets the processer find it and use its container and layouts.
 * The sound plays each time the view is enabled.
 */
export class GainView extends Component implements IGainView {
  contents!: SceneNode;
  layouts!: Record<number, GainLayout>;
  bgL!: SceneNode;
  getBtn!: SceneNode;

  onLoad(): void {
    objectMgr.AddToNewed(IGainView, this);
  }

  onEnable(): void {
    objectMgr.Single(ISoundBus).Play({ url: 'audios/core/huode' });
  }

  destroyItem(): void {
    this.destroyItems(this.contents);
  }

  /**
   * Sets the height of the background and of its direct children. A value of 0.5 gives 341.5.
   */
  setBgscale(v: number): void {
    for (const node of [this.bgL, ...this.bgL.children]) node.height = 683 * v;
  }

  private destroyItems(parent: SceneNode): void {
    for (const item of parent.children) item.destroy();
  }
}

/**
 * Units indexed by `RewardType - 1`. Ingots have an empty unit, so 3 of them read `3`, while 0.3
 * in cash reads `0.3元`.
 */
const labUnit = ['元', '', '个', '个'];

export class GainItem extends Component {
  iconSprite!: Sprite;
  /** Images of the rewards, indexed by `RewardType - 1`. */
  icons: Picture[] = [];
  numLabel!: Label;

  /**
   * An empty amount stays empty instead of showing a lone unit. A type without an entry gets no
   * unit and keeps the picture already on the sprite.
   */
  init(iconType: RewardType, num: GainItemData['rewardNum']): void {
    const amount = textOf(num);
    this.numLabel.text = amount && `${amount}${labUnit[iconType - 1] ?? ''}`;
    this.iconSprite.picture = this.icons[iconType - 1] ?? this.iconSprite.picture;
  }
}

/** Closes the reward pop-up and makes coins fly to the player's balance. */
export class GainGetBtnTri extends CloseInRound {
  gainGetBtn!: SceneNode;

  override start(): void {
    super.start();
    this.gainGetBtn.on('click', () => this.closeView());
  }

  /**
   * The window name must be read before closing, because the bus clears it in its close handler.
   */
  protected override closeView(): void {
    const popUps = objectMgr.Single(IPopUpBus);
    // Unlike `SetActive`, `SetActiveImmediately` does not open the next pop-up in the queue. The next pop-up
    // has to wait until the window that offered the reward has closed.
    if (objectMgr.Single(IGainBus).getCloseWindowTypeName()) popUps.SetActiveImmediately(GainPopView, false);
    else popUps.SetActive(GainPopView, false);
    const content = this.node.parent?.find('content');
    if (content) objectMgr.Single(IGoldAnimUse).playAnimtion(content.worldPosition);
  }

  /** Unused: whether rewards should fly to the balances. */
  canFlayAni(): boolean {
    // False if no cash or ingots were won, for the settlement and the wheel, and when no offering
    // window is recorded.
    const name = objectMgr.Single(IGainBus).getCloseWindowTypeName();
    return this.getGainType().length > 0 && !['FinishPopupView', 'TurnTablePop', ''].includes(name);
  }

  /**
   * Keeps cash and ingots in their original order, including duplicates. Before the first reward
   * the result is empty.
   */
  getGainType(): RewardType[] {
    const types = (objectMgr.Single(IGainBus).getGainItems() ?? []).map(({ rewardType }) => rewardType);
    return types.filter(type => type === RewardType.RedEnvelope || type === RewardType.Lngots);
  }
}
