// Unused: defines a global function that opens the customer-service chat.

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
