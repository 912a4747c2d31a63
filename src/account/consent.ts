// Start-up: asks the player to agree to the terms, unless they have already done so.
// Next: initHost.ts on Android, autoLogin.ts in a browser.

import { IHeartbeat } from '../connection';
import { animate, app, Component, device, log, type Point, type SceneNode, Sprite } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { ISdkEvent } from '../host';
import { isLoggingIn, logIn } from './autoLogin';
import {
  IClinetLocalData,
  IInitPrivacy,
  IInitSdk,
  IJumpToMain,
  IPrivacyBus,
  IPrivacyView,
} from './interfaces';

/**
 * Starts the login only after the player has agreed to the terms. Before that, the game server only learns that
 * somebody has opened the terms, and the host application receives the events of the panel.
 */
@AutoBind(IInitPrivacy)
export class InitPrivacy implements IInitPrivacy {
  private _state = false;

  init(): void {
    const hasAgreed = objectMgr.Single(IClinetLocalData).getAgreePrivaty();
    if (hasAgreed) objectMgr.Single(IHeartbeat).Start(); // detects a dead connection even before the login
    if (this._state || isLoggingIn()) return;
    if (!hasAgreed) {
      log('开启隐私政策');
      objectMgr.Single(IPrivacyBus).setActive(true);
    } else if (device.os === 'android') {
      log('用户同意隐私政策, 初始化sdk');
      objectMgr.Single(IInitSdk).init(); // starts the login when the host is ready
    } else {
      logIn();
    }
  }

  reset(): void {
    this.setState(false);
    this.init();
  }

  setState(state: boolean): void {
    this._state = state;
  }
}

@AutoBind(IPrivacyBus)
export class PrivacyBus implements IPrivacyBus {
  /** Does nothing, because the text of the panel never changes. */
  Process(): void {}

  setActive(show: boolean): void {
    for (const view of objectMgr.GetNewedObjects(IPrivacyView)) view.selfNode.active = show;
  }
}

/** Asks the player to agree to the terms. */
export class PrivacyView extends Component implements IPrivacyView {
  /** The checkbox. Its first child is the tick mark. */
  selectNode!: SceneNode;
  agreeNode!: SceneNode;
  rejectNode!: SceneNode;
  tipNode!: SceneNode;
  /** Scale of the tip at the start of its animation. */
  tipMin: Point = { x: 0.5, y: 0.5 };
  /** Normal scale of the tip. Its animation ends at this scale. */
  tipInit: Point = { x: 1, y: 1 };
  /** Largest scale of the tip during its animation. */
  tipMax: Point = { x: 1.2, y: 1.2 };
  /** Times in seconds: for growing to `tipMax`, for shrinking to `tipInit`, and until the tip disappears. */
  tipTimes!: { grow: number; settle: number; stay: number };

  get selfNode(): SceneNode {
    return this.node;
  }

  private get tick(): SceneNode {
    return this.selectNode.children[0]!;
  }

  onLoad(): void {
    objectMgr.AddToNewed(IPrivacyView, this);
  }

  onEnable(): void {
    report('b_first_show_agreement');
  }

  start(): void {
    // Uses the time that the player needs to read. The delay lets the panel appear first.
    this.after(0.2, () => objectMgr.Single(IJumpToMain).preload());
    this.paintAgree();
    this.selectNode.on('down', () => {
      this.tick.active = !this.tick.active;
      this.paintAgree();
    });
    this.agreeNode.on('down', () => this.agree());
    this.rejectNode.on('down', () => {
      report('b_click_cancel');
      app.end('notAgreed');
    });
  }

  private paintAgree(): void {
    const sprite = this.agreeNode.get(Sprite);
    if (sprite) sprite.grey = !this.tick.active;
  }

  private agree(): void {
    if (!this.tick.active) {
      log('提示用户同意');
      this.showTip();
      return;
    }
    log('用户同意隐私协议');
    objectMgr.Single(IClinetLocalData).setAgreePrivaty(true);
    this.node.active = false;
    objectMgr.Single(IInitPrivacy).init();
    report('b_click_enter');
  }

  private showTip(): void {
    const { tipNode, tipTimes } = this;
    if (tipNode.active) return;
    tipNode.active = true;
    tipNode.scale = this.tipMin;
    animate(tipNode)
      .to({ scale: this.tipMax }, tipTimes.grow)
      .to({ scale: this.tipInit }, tipTimes.settle)
      .start();
    this.after(tipTimes.stay, () => {
      tipNode.active = false;
    });
  }
}

function report(eventName: string): void {
  objectMgr.Single(ISdkEvent).reportData({ eventName });
}
