import { Component, log, type Toggle } from '../engine';
import { objectMgr, send } from '../framework';
import { IToastBus } from '../toolkit';
import { ILogoffReq } from './interfaces';

/** The player ticks each consequence before his account is deleted. */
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
