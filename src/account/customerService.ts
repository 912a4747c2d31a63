/*
 * Hands the player's lobby profile and user id to the host's customer-service chat, reading both
 * at the moment of the call; the button component and the help page share the one exported
 * function.
 */
import { INorvikHeader } from '../connection';
import { Component, log } from '../engine';
import { objectMgr } from '../framework';
import { ILobby } from '../hall/lobby/interfaces';
import { ISdkLogin } from '../host';

/** Opens the customer-service chat of the host application. */
export function openCustomerService(): void {
  const { nickName, headUrl, gender } = objectMgr.Single(ILobby);
  const { user_id } = objectMgr.Single(INorvikHeader);
  objectMgr.Single(ISdkLogin).OpenKefu(nickName, headUrl, gender, user_id);
}

export class CustomerServiceComp extends Component {
  openServiceWindowHandler(): void {
    log('打开客户窗口');
    openCustomerService();
  }
}
