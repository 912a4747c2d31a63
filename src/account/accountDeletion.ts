import { awaitReply, onLostReply, readReply } from '../connection';
import { app, Component, clock, log, type Toggle } from '../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IToastBus } from '../toolkit';
import { IClinetLocalData, ILogoffReq, ILogoffRes } from './interfaces';

/** Deletes the account after the player has ticked a checkbox for each consequence of the deletion. */
export class LogoffPanel extends Component {
  toggleList: Toggle[] = [];

  onEnable(): void {
    for (const toggle of this.toggleList) toggle.checked = false;
  }

  open(): void {
    this.node.active = true;
  }

  onClickLogoff(): void {
    if (this.toggleList.every(toggle => toggle.checked)) {
      log('发送注销');
      send(ILogoffReq);
    } else {
      log('提示用户需要同意所有');
      objectMgr.Single(IToastBus).Show('需要同意并勾选所有注销条款才可以进行注销');
    }
  }

  onClose(): void {
    this.node.active = false;
  }
}

/** Maximum number of times that the client sends the request for the deletion if it gets no reply. */
const MAX_REQUESTS = 3;
/** What the client knows about the account after a request for its deletion. */
let account: 'exists' | 'may be deleted' | 'is deleted' = 'exists';

onLostReply(ILogoffReq, losses => {
  account = 'may be deleted';
  if (losses % MAX_REQUESTS) send(ILogoffReq);
  else objectMgr.Single(IToastBus).Show('网络异常，请稍后再试');
});

@autoJoin(ILogoffRes)
export class LogoffDealer implements IProtoDealer<ILogoffRes> {
  Deal(_net: INet, reply?: ILogoffRes): void {
    if (account === 'is deleted') return; // the server has replied to a second tap
    const json = reply?.value && readReply(reply.value);
    if (!json) {
      awaitReply(ILogoffReq);
      return;
    }
    const toasts = objectMgr.Single(IToastBus);
    // The server answers a repeated request with 12003 (unknown login) if the account no longer exists.
    const isDeleted = json.code === 0 || (json.code === 12003 && account === 'may be deleted');
    account = isDeleted ? 'is deleted' : 'exists';
    if (!isDeleted) {
      toasts.Show(`code:${json.code}message:${json.message}`);
      return;
    }
    log('注销账号数据 ==>', json);
    objectMgr.Single(IClinetLocalData).clearLoginData();
    toasts.Show('注销成功');
    clock.after(2, () => app.end());
  }
}
