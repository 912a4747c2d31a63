import { settings } from '../connection';
import { Component, display, type Label, type SceneNode, WebView } from '../engine';
import { objectMgr } from '../framework';
import { ISdkEvent } from '../host';
import { IPopUpView } from '../toolkit';
import { openCustomerService } from './customerService';
import { pageErrorText } from './termsPage';

export abstract class UserCenterPopView extends IPopUpView {}

/** Shows the help page. If the page failed to load, it is reloaded the next time the window opens. */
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
      this.tipLabel.text = pageErrorText;
      this.webViewNode.node.active = false;
    };
  }
}

/** Lets players open the customer-service chat from the help page. */
export class webOpenKeFu extends Component {
  onEnable(): void {
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_click_help_center' });
  }

  start(): void {
    const page = this.node.get(WebView);
    if (!page) return;
    page.callMessage = settings.serviceCall;
    page.onCall = openCustomerService;
  }
}

/** Puts the close bar below the phone's notch. The web page fills the rest of the screen. */
export class userCenterAdaptation extends Component {
  closeNode!: SceneNode;
  webViewNode!: SceneNode;

  onLoad(): void {
    const { closeNode, webViewNode } = this;
    const { height } = display.visible;
    const top = height / 2 - (height - display.safe.height);
    closeNode.position = { ...closeNode.position, y: top - closeNode.height / 2 };
    webViewNode.position = { ...webViewNode.position, y: top - closeNode.height };
    webViewNode.height = display.safe.height - closeNode.height;
  }

  /** Adapts the layout when the player rotates or unfolds the phone. */
  update(): void {
    this.onLoad();
  }
}
