// Unused: opens customer service from a help page that runs in the game's own window instead of a web view.

import { settings } from '../../connection';
import { Component, log } from '../../engine';
import { openCustomerService } from '../customerService';

export class WebToAppEvent extends Component {
  start(): void {
    Reflect.set(globalThis, settings.serviceCall, () => {
      log('打开客服');
      openCustomerService();
    });
  }
}
