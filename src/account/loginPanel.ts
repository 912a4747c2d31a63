// Start-up, step 8: the login of a player of whom nothing is stored, or whose stored login was refused.
// Next, as after every login: realNameGate.ts.

import { Component, device, log, type SceneNode, stage } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { ISdkEvent, ISdkLogin } from '../host';
import { IAsscesLoadingProcesser, ILoginProcesser, ILoginView, IWXLogin } from './interfaces';

@AutoBind(ILoginProcesser)
export class LoginProcesser implements ILoginProcesser {
  Process(): void {
    throw new Error('Method not implemented.');
  }

  setActive(show: boolean): void {
    log('开启login按钮');
    for (const view of objectMgr.GetNewedObjects(ILoginView)) view.selfNode.active = show;
    objectMgr.Single(IAsscesLoadingProcesser).setActive(false);
    if (show) objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_show_login_dialog' });
  }
}

/** The button that leads to the login; it shows when the player has to log in by himself. */
export class LoginView extends Component implements ILoginView {
  get selfNode(): SceneNode {
    return this.node;
  }

  onLoad(): void {
    objectMgr.AddToNewed(ILoginView, this);
  }

  // While the player logs in, the line is idle: the hall comes with all its pictures, after those of this screen.
  start(): void {
    this.after(0.5, () => stage.preload('main', { all: true }));
  }
}

export class LoginPanelButtonsEvent extends Component {
  wxLoginPanel2!: SceneNode;

  onOpenWxLoginPanel(): void {
    this.wxLoginPanel2.active = true;
  }
}

/** The login itself: WeChat is asked once the player accepts the terms, by a tick or when he is asked. */
export class LoginPanel2 extends Component {
  readPanel!: SceneNode;
  /** The tick. */
  isAgreeNode!: SceneNode;

  onToggle(): void {
    this.isAgreeNode.active = !this.isAgreeNode.active;
  }

  onWxLogin(): void {
    if (this.isAgreeNode.active) objectMgr.Single(IWXLogin).login();
    else this.readPanel.active = true;
  }

  onAgree(): void {
    objectMgr.Single(IWXLogin).login();
  }

  onCloseReadPanel(): void {
    this.readPanel.active = false;
  }

  onCloseLoginPanel2(): void {
    this.node.active = false;
  }
}

@AutoBind(IWXLogin)
export class WXLogin implements IWXLogin {
  login(): void {
    if (device.os !== 'android') return;
    objectMgr.Single(ISdkLogin).WxLogin();
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_click_login_dialog' });
    objectMgr.Single(ISdkEvent).startRegistration();
  }
}
