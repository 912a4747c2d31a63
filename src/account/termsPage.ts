/*
 * Opens the user agreement or the privacy policy in a web view inside a pop-up. A click on a link
 * reaches the manager, which stores the page and its title index in a shared model, activates the
 * pop-up and passes the model to the bus. The bus hands both values to every view that has
 * registered itself in `onLoad`, and the setters of the view then load the page and select the
 * title. Index 0 stands for the agreement and 1 for the privacy policy throughout.
 */
import { IReconnectViewBus, settings } from '../connection';
import { Component, type Label, log, type SceneNode, type WebView } from '../engine';
import { AutoBind, objectMgr, send } from '../framework';
import { ISdkEvent } from '../host';
import { IPopUpBus, IPopUpView } from '../toolkit';
import {
  IAgreementReportReq,
  IJumpWebManager,
  IJumpWebView,
  IJumpWebViewBus,
  IJumpWebViewModel,
} from './interfaces';

/** The URLs of the terms. The server can replace the default URLs. */
@AutoBind(IJumpWebViewModel)
export class JumpWebViewModel extends IJumpWebViewModel {
  private agreement?: string;
  private privacy?: string;

  get user_agreement(): string {
    // Built on each read, so a changed setting takes effect as long as no address has been
    // assigned.
    return this.agreement ?? `${settings.pageUrl}/user?package_name=${settings.pagePackage}`;
  }

  set user_agreement(address: string) {
    this.agreement = address;
  }

  get user_privacy_url(): string {
    return this.privacy ?? `${settings.pageUrl}/?package_name=${settings.pagePackage}`;
  }

  set user_privacy_url(address: string) {
    this.privacy = address;
  }
}

@AutoBind(IJumpWebManager)
export class JumpWebManager implements IJumpWebManager {
  userAgreement(): void {
    const { user_agreement } = objectMgr.Single(IJumpWebViewModel);
    this.open(0, user_agreement, 'u_click_show_agreement');
    log('开启用户协议webview', user_agreement);
  }

  userPrivacyUrl(): void {
    const { user_privacy_url } = objectMgr.Single(IJumpWebViewModel);
    this.open(1, user_privacy_url, 'u_click_show_privacy');
    log('开启隐私政策webview', user_privacy_url);
  }

  private open(titleIndex: number, jumpUrl: string, eventName: string): void {
    const model = objectMgr.Single(IJumpWebViewModel);
    Object.assign(model, { titleIndex, jumpUrl });
    // Has to come before `Process`, which reaches only registered views. On the first opening, no
    // view would get the URL otherwise.
    objectMgr.Single(IPopUpBus).SetActiveImmediately(JumpWebViewPopView, true);
    objectMgr.Single(IJumpWebViewBus).Process(model);
    // The report counts from 1: the agreement is sent as 1 and the privacy policy as 2.
    send(IAgreementReportReq, { report_type: titleIndex + 1 });
    objectMgr.Single(ISdkEvent).reportData({ eventName });
  }
}

@AutoBind(IJumpWebViewBus)
export class JumpWebViewBus implements IJumpWebViewBus {
  Process({ jumpUrl, titleIndex }: IJumpWebViewModel): void {
    for (const view of objectMgr.GetNewedObjects(IJumpWebView)) {
      log('view item ==>', view);
      view.jumpUrl = jumpUrl;
      view.titleIndex = titleIndex;
    }
  }
}

export abstract class JumpWebViewPopView extends IPopUpView {}

/** The error message for a web page that has failed to load. */
export const pageErrorText = '网络走丢了，请重试。';

const rules = ['agreement', 'privacy'];

/** Shows the user agreement or the privacy policy, with the matching title. */
export class JumpWebView extends Component implements IJumpWebView {
  webViewNode!: WebView;
  angree!: SceneNode;
  closeNode!: SceneNode;
  titleList: SceneNode[] = [];
  tipLabel!: Label;

  /** Loads the page, even if its URL has not changed. */
  set jumpUrl(url: string | undefined) {
    // Without a URL, the view keeps its previous page. The node is activated in either case,
    // because a failed load hides it.
    if (url) this.webViewNode.url = url;
    this.webViewNode.node.active = true;
  }

  set titleIndex(index: number | undefined) {
    // Other indexes leave the title as it is and report nothing.
    if (index === undefined || index > 1) return;
    log('隐私政策 titleIndex:', this.titleList);
    for (const [i, title] of this.titleList.entries()) title.active = i === index;
    const rule = rules[index];
    if (!rule) return;
    const param = [{ paramName: 'rule_type', paramValue: rule }];
    // Assigning the index also reports that the player is viewing this text, so each assignment
    // counts as one view.
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'U_WATCH_RULE', param });
  }

  onLoad(): void {
    objectMgr.AddToNewed(IJumpWebView, this);
  }

  /** Keeps the reconnection overlay hidden while the player reads the terms. */
  onEnable(): void {
    // Removes an error message that is left from the previous opening.
    this.tipLabel.text = '';
    objectMgr.Single(IReconnectViewBus).isShowLoading = false;
  }

  onDisable(): void {
    objectMgr.Single(IReconnectViewBus).isShowLoading = true;
  }

  start(): void {
    const close = () => objectMgr.Single(IPopUpBus).SetActiveImmediately(JumpWebViewPopView, false);
    this.angree.on('down', close);
    this.closeNode.on('down', close);
    this.webViewNode.onLoading = () => {
      this.tipLabel.text = '';
    };
    this.webViewNode.onError = () => {
      this.tipLabel.text = pageErrorText;
      // Hides the failed page, leaving the message in its place. The next assignment of `jumpUrl`
      // shows the web view again.
      this.webViewNode.node.active = false;
    };
  }
}

/** Handles clicks on links to the terms. */
export class PrivacyRichEvent extends Component {
  userAgreement(): void {
    objectMgr.Single(IJumpWebManager).userAgreement();
  }

  userPrivacyUrl(): void {
    objectMgr.Single(IJumpWebManager).userPrivacyUrl();
  }

  /** Does nothing, because each link calls one of the methods above. */
  onClick(): void {}
}
