import { settings } from '../connection';
import { Component, display, type Label, type SceneNode, WebView } from '../engine';
import { objectMgr } from '../framework';
import { ISdkEvent } from '../host';
import { IPopUpView } from '../toolkit';
import { openCustomerService } from './customerService';
import { lostPage } from './termsPage';

export abstract class UserCenterPopView extends IPopUpView {}

/** The help pages. They stay as the player left them, unless they did not come. */
export class UserCenterPanel extends Component {
  webViewNode!: WebView;
  tipLabel!: Label;

  onLoad(): void {
    this.webViewNode.url = settings.helpUrl;
  }

  onEnable(): void {
    this.tipLabel.text = '';
    const { node } = this.webViewNode;
    if (node.active) return;
    this.webViewNode.url = settings.helpUrl;
    node.active = true;
  }

  start(): void {
    this.webViewNode.onError = () => {
      this.tipLabel.text = lostPage;
      this.webViewNode.node.active = false;
    };
  }
}

/** The help pages can ask for customer service. */
export class webOpenKeFu extends Component {
  onEnable(): void {
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_click_help_center' });
  }

  start(): void {
    const page = this.node.get(WebView);
    if (!page) return;
    page.callWord = settings.serviceCall;
    page.onCall = openCustomerService;
  }
}

/** The close bar stands below the notch, and the page below the bar. */
export class userCenterAdaptation extends Component {
  closeNode!: SceneNode;
  webViewNode!: SceneNode;

  onLoad(): void {
    const { closeNode, webViewNode } = this;
    const { height } = display.visible;
    const top = height / 2 - (height - display.safe.height);
    closeNode.position = { ...closeNode.position, y: top - closeNode.height / 2 };
    webViewNode.position = { ...webViewNode.position, y: top - closeNode.height };
    webViewNode.height = height - closeNode.height;
  }

  /** The phone may be turned or unfolded. */
  update(): void {
    this.onLoad();
  }
}
