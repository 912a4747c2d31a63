import { IUserInfoProto } from '../../account/interfaces';
import { isAwaited, onLostReply, readReply } from '../../connection';
import { animate, type Button, Component, Control, log, type SceneNode, type ScrollArea } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { IGuideClickExtractModel } from '../../guide/interfaces';
import { ISdkEvent } from '../../host';
import type { Fade } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import { IMarquessProcesser } from '../marquees/interfaces';
import { showRefusal } from '../rewards/refusals';
import {
  IExtractBarrageCtrl,
  type IExtractItem,
  IExtractItemTri,
  IExtractPageBus,
  IExtractReq,
  IExtractScrollTri,
  IExtractScrollView,
  IExtractTargetReq,
  IRecordExtractReq,
  IRecordExtractRes,
} from './interfaces';

/** The tier of the latest withdrawal, until the server confirms the payment. */
export const unconfirmed: { tier?: IExtractItem } = {};

/** Requests the withdrawal of the selected tier. */
export class GetCashBtnComp extends Component {
  getBtn!: Button;

  start(): void {
    this.getBtn.node.on('click', () => this.withdraw());
  }

  private withdraw(): void {
    log('cash');
    const { item } = objectMgr.Single(IExtractItemTri);
    if (!item) return;
    const { extract_id, extract_type } = item;
    unconfirmed.tier = item;
    send(IRecordExtractReq, { extract_id, extract_type });
  }
}

/**
 * Takes all touches on the page, except on its close button, from the tap on the withdrawal button until the success
 * message has disappeared. Another tier may be selected by then, and a second tap would withdraw that one, too.
 */
export class WithdrawalCover extends Control {
  message!: Fade;

  override get takesTouches(): boolean {
    const { node, presence } = this.message;
    return isAwaited(IRecordExtractReq) || node.active || presence > 0;
  }
}

/** Requests the balance and the remaining tiers. */
function refresh(): void {
  send(IUserInfoProto);
  send(IExtractReq);
  send(IExtractTargetReq);
}

onLostReply(IRecordExtractReq, refresh); // the server may have paid

/** Handles the reply to a withdrawal request. The server has either paid or rejected the withdrawal. */
@autoJoin(IRecordExtractRes)
export class RecordExtarctDealer implements IProtoDealer<IRecordExtractRes> {
  Deal(_net: INet, { data: reply }: IRecordExtractRes): void {
    const tier = unconfirmed.tier ?? objectMgr.Single(IExtractItemTri).item;
    refresh(); // after a rejection, too: the server may have paid an earlier request whose reply was lost
    const json = readReply(reply);
    if (!json) {
      console.error('提现返回错误');
      showRefusal();
      return;
    }
    const { code = -1, message = '' } = json;
    if (code === 0) this.celebrate(tier?.amount);
    else showRefusal(message);
    objectMgr.Single(ISdkEvent).cashOut(`${tier?.amount ?? ''}`, code, message);
  }

  /** Celebrates a successful withdrawal. */
  private celebrate(amount?: number): void {
    if (amount !== undefined) {
      const { nickName = '' } = objectMgr.Single(ILobby);
      const desc = `${nickName}成功提现${amount}元`;
      objectMgr.Single(IMarquessProcesser).addMarquessData({ head: '', desc });
      objectMgr.Single(IExtractBarrageCtrl).onSelfExtractSuc(amount);
    }
    objectMgr.Single(IExtractScrollTri).playToastAni();
    unconfirmed.tier = undefined;
    objectMgr.Single(IGuideClickExtractModel).isExtractSuccess = true;
  }
}

@AutoBind(IExtractScrollTri)
export class ExtractScrollTri implements IExtractScrollTri {
  playToastAni(): void {
    for (const view of objectMgr.GetNewedObjects(IExtractScrollView)) view.playToastAni();
  }

  scrollPage(): void {
    for (const view of objectMgr.GetNewedObjects(IExtractScrollView)) view.resetScrollPos();
  }
}

export class ExtractScrollView extends Component implements IExtractScrollView {
  scroll!: ScrollArea;
  toastNode!: SceneNode;

  start(): void {
    objectMgr.AddToNewed(IExtractScrollView, this);
  }

  onDisable(): void {
    this.toastNode.active = false;
  }

  resetScrollPos(): void {
    if (objectMgr.Single(IExtractPageBus).openFrom === 1) this.scroll.toTop();
    else this.scroll.toBottom();
  }

  playToastAni(): void {
    this.toastNode.get(ExtractToastAutoClose)?.show();
  }
}

export class ExtractToastAutoClose extends Component {
  /** Initial scale of the message. */
  from!: number;
  /** The message is visible for `stay` seconds in total. It grows during the first `grow` seconds. */
  times!: { grow: number; stay: number };

  show(): void {
    const { node, from, times } = this;
    node.scale = { x: from, y: from };
    node.active = true;
    animate(node)
      .to({ scale: { x: 1, y: 1 } }, times.grow, 'sineOut')
      .start();
    animate(node)
      .wait(times.stay)
      .call(() => {
        node.active = false;
      })
      .start();
  }
}
