// Start-up: shows the login panel if no valid login is stored. Next: wechatLogin.ts, which handles the reply.

import { Component, device, log, type SceneNode } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { ISdkEvent, ISdkLogin } from '../host';
import { IAsscesLoadingProcesser, IJumpToMain, ILoginProcesser, ILoginView, IWXLogin } from './interfaces';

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

/** Everything with which the player logs in manually. Hidden as soon as the player has logged in. */
export class LoginView extends Component implements ILoginView {
  get selfNode(): SceneNode {
    return this.node;
  }

  onLoad(): void {
    objectMgr.AddToNewed(ILoginView, this);
  }

  start(): void {
    this.after(0.2, () => objectMgr.Single(IJumpToMain).preload());
  }
}

export class LoginPanelButtonsEvent extends Component {
  wxLoginPanel2!: SceneNode;

  onOpenWxLoginPanel(): void {
    this.wxLoginPanel2.active = true;
  }
}

/** The login panel. Players have to accept the terms before they can log in with WeChat. */
export class LoginPanel2 extends Component {
  readPanel!: SceneNode;
  /** The tick mark in the checkbox. */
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
