/*
 * Carries the player's profile, balance and withdrawal progress to the home panel. The two
 * handlers format or forward the values of a message and assign them to the views registered at
 * that moment; they store nothing, so a view that registers later has to wait for the next
 * message. The setters of the views tolerate optional nodes that a scene does not provide. The
 * avatar helper works differently, since it reads the URL from the shared `ILobby` model.
 */
import { animate, Component, Label, log, type SceneNode, type Sprite, stopAnimations } from '../../engine';
import { AutoBind, IResLoader, objectMgr, send } from '../../framework';
import { IUserViewBus } from '../../table/seats/interfaces';
import { IExtractTargetReq } from '../withdrawal/interfaces';
import {
  ILobby,
  ILobbyBus,
  type ILobbyMoney,
  ILobbyMoneyBus,
  ILobbyMoneyView,
  ILobbyView,
} from './interfaces';

@AutoBind(ILobby)
export class Lobby implements ILobby {}

@AutoBind(ILobbyBus)
export class LobbyBus implements ILobbyBus {
  Process({ headUrl, cash, nickName = '', userLv }: ILobby): void {
    for (const view of objectMgr.GetNewedObjects(ILobbyView)) {
      // A message without a URL, or with an empty one, leaves the present avatar in place.
      if (headUrl) view.headUrl = headUrl;
      // `??` replaces only a missing amount; a balance of 0 is shown as "0元" either way.
      view.cash = `${cash ?? 0}元`;
      view.nickName = objectMgr.Single(IUserViewBus).formatName(nickName);
      view.lv = `等级：${userLv ?? 0}`;
    }
  }
}

@AutoBind(ILobbyMoneyBus)
export class LobbyMoneyBus implements ILobbyMoneyBus {
  Process({ cashDesc, cashCanGet, goldDesc, goldCanGet }: ILobbyMoney): void {
    for (const view of objectMgr.GetNewedObjects(ILobbyMoneyView)) {
      view.cashDesc = cashDesc;
      view.cashCanGet = cashCanGet;
      view.goldDesc = goldDesc;
      view.goldCanGet = goldCanGet;
    }
  }
}

/** Shows the player's avatar, name, level and cash on the home panel. */
export class LobbyView extends Component implements ILobbyView {
  headSp?: Sprite;
  nameTxt?: Label;
  lvTxt?: Label;
  cashTxt?: Label;

  start(): void {
    // From here on `LobbyBus` finds this view; messages processed earlier do not reach it.
    objectMgr.AddToNewed(ILobbyView, this);
  }

  set headUrl(v: string) {
    if (this.headSp) objectMgr.Single(IResLoader).downLoadSprite(this.headSp, v);
  }

  set nickName(v: string) {
    if (this.nameTxt) this.nameTxt.text = v;
  }

  set lv(v: string) {
    if (this.lvTxt) this.lvTxt.text = v;
  }

  set cash(v: string) {
    if (this.cashTxt) this.cashTxt.text = v;
  }
}

/** Shows the progress towards the next withdrawal. Requests new data whenever the home panel is shown. */
export class LobbyMoneyView extends Component implements ILobbyMoneyView {
  cashDescTxt!: Label;
  /** Contains the second line of `cashDesc`. */
  cashDescNode2?: SceneNode;
  goldDescTxt?: Label;
  /** Pulses while gold ingots can be withdrawn. */
  goldBtn!: SceneNode;
  cashAni_yes!: SceneNode;
  startScale = { x: 1, y: 1 };
  endScale = { x: 1.2, y: 1.2 };

  onLoad(): void {
    objectMgr.AddToNewed(ILobbyMoneyView, this);
    this.cashAni_yes.active = false;
  }

  onEnable(): void {
    log('send.IExtractTargetReq');
    send(IExtractTargetReq);
  }

  set cashDesc(v: string) {
    const [first = '', second] = v.split(',');
    // "甲,乙" gives two lines. Without a comma `second` is undefined, and an empty text is then
    // replaced by the default. For ",乙" the first line stays empty, because the second one already
    // says something.
    this.cashDescTxt.text = second === undefined ? first || '打牌赢红包' : first;
    if (!this.cashDescNode2) return;
    // An empty second part still shows the node; only a text without a comma hides it.
    this.cashDescNode2.active = second !== undefined;
    const label = this.cashDescNode2.find('myCountLab2')?.get(Label);
    if (label) label.text = second ?? '';
  }

  /** Ignored, because the text in `cashDesc` already says whether cash can be withdrawn. */
  set cashCanGet(_v: number) {}

  set goldDesc(v: string) {
    if (this.goldDescTxt) this.goldDescTxt.text = v;
  }

  set goldCanGet(v: number) {
    // Ends the previous pulse first, so that repeated messages with the value 1 do not stack
    // endless animations on the same node.
    stopAnimations(this.goldBtn);
    if (v !== 1) return;
    const { startScale, endScale } = this;
    // One round takes three seconds. The first step returns the button to its normal size from
    // whatever scale an interrupted pulse left, and in later rounds it acts as a one-second pause
    // before the button grows to 1.2 again.
    animate(this.goldBtn)
      .to({ scale: startScale }, 1)
      .to({ scale: endScale }, 1)
      .to({ scale: startScale }, 1)
      .forever()
      .start();
  }
}

/**
 * Loads the avatar from the model into a sprite, with `size` used for both width and height. It
 * does nothing without a sprite or a known URL, and it does not wait for a URL to arrive, so
 * callers have to call it again in that case.
 */
export const showAvatar = (head: Sprite | undefined, size?: number) => {
  const { headUrl } = objectMgr.Single(ILobby);
  if (head && headUrl) objectMgr.Single(IResLoader).downLoadSprite(head, headUrl, true, size, size);
};
