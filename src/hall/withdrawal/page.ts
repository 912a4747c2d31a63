/*
 * Shows the withdrawal page and lets other code update it without holding a reference to it. Views
 * register themselves when they load, and `ExtractPageBus` writes the given values to each
 * registered view. Whenever the page is enabled, it falls back to its default notice and requests
 * the target, whose reply brings a new balance through the bus.
 */
import { INorvikHeader } from '../../connection';
import { Label, log, Sprite } from '../../engine';
import { AutoBind, IResLoader, objectMgr, PropertyComponent, refChild, send } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import {
  ExtractViewPopUp,
  type IExtractPage,
  IExtractPageBus,
  IExtractPageView,
  IExtractTargetReq,
} from './interfaces';

@AutoBind(IExtractPageBus)
export class ExtractPageBus implements IExtractPageBus {
  /**
   * With the value 1, the tier handler selects the first available tier and `ExtractScrollView`
   * scrolls to the top instead of the bottom.
   */
  openFrom?: number;
  isAwaited = false;

  get isOpen(): boolean {
    return objectMgr.Single(IPopUpBus).IsOpen(ExtractViewPopUp);
  }

  Process({ cash, gold, desc, cashTitle, goldTitle }: IExtractPage): void {
    // Matches `<br/>` in upper or lower case, but not `<br>` or `<br />`.
    const notice = desc?.replace(/<br\/>/gi, '\n');
    for (const view of objectMgr.GetNewedObjects(IExtractPageView)) {
      // Numbers are compared with undefined, so a balance of 0 is shown as `0元`. The texts below
      // are skipped when empty, which lets a caller update the balance alone.
      if (cash !== undefined) view.cash = `${cash}元`;
      if (gold !== undefined) view.gold = Number(gold).toFixed(2);
      if (notice) view.desc = notice;
      if (cashTitle) view.cashTitle = cashTitle;
      if (goldTitle) view.goldTitle = goldTitle;
    }
  }

  setInfoActivity(extractType: string): void {
    for (const view of objectMgr.GetNewedObjects(IExtractPageView)) {
      view.setInfoActivity(extractType === 'coin');
    }
  }
}

/** The withdrawal page. The setters for gold do nothing, because the page shows only cash. */
export class ExtractPageView extends PropertyComponent implements IExtractPageView {
  @refChild('countLab', Label) countLab?: Label;
  @refChild('descRichText', Label) descLab?: Label;
  @refChild('head', Sprite) head?: Sprite;
  @refChild('IdLab', Label) idLab?: Label;

  /** Shown if the server sends no notice. */
  private defaultNotice = '';

  override onLoad(): void {
    super.onLoad();
    // Must be read before the first write to `desc`, because afterwards the label no longer holds
    // its initial text.
    this.defaultNotice = this.descLab?.text ?? '';
    objectMgr.AddToNewed(IExtractPageView, this);
  }

  onEnable(): void {
    // Removes the notice of an earlier visit, which would otherwise stay if the next reply has
    // none.
    this.desc = this.defaultNotice;
    log('ExtractPageView send.IExtractTargetReq');
    send(IExtractTargetReq);
  }

  start(): void {
    const { headUrl } = objectMgr.Single(ILobby);
    log('headImg:', this.head, 'headUrl', headUrl);
    // Without a URL, the sprite keeps the picture that it already has.
    if (this.head && headUrl) objectMgr.Single(IResLoader).downLoadSprite(this.head, headUrl);
    if (this.idLab) this.idLab.text = `ID: ${objectMgr.Single(INorvikHeader).user_id}`;
  }

  set cash(v: string) {
    if (this.countLab) this.countLab.text = v;
  }

  set desc(v: string) {
    if (this.descLab) this.descLab.text = v;
  }

  // The page has no place for the values below, because players can only withdraw cash.

  set gold(_v: string) {}

  set cashTitle(_v: string) {}

  set goldTitle(_v: string) {}

  setInfoActivity(): void {}
}
