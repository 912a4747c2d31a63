// Unused: defines a global function that opens customer service.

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
