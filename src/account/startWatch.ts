// Keeps the start-up from waiting forever: decides what to do if the server does not reply.

import { awaitReply, IAutoLoginReqProto, IReconnect, IWeChatLoginReq, onLostReply } from '../connection';
import { type Class, clock, stage } from '../engine';
import { IClose, type IProto, objectMgr, send } from '../framework';
import { ITips, IToastBus } from '../toolkit';
import { AuthVerifyIdentity, INorvikUserConfigReq } from './interfaces';

/** After this many failures in a row, a dialog lets the player decide when to try again. */
const MAX = { lostReplies: 3, shortConnections: 6 };
/** If the connection opens again within this many seconds, the previous connection counts as short. */
const SHORT = 5;

/** Closes the connection. The client then reconnects, logs in again and repeats its requests. */
export function renewConnection(): void {
  objectMgr.Single(IToastBus).Show('正在重连中，请稍后...');
  send(IClose);
}

/** When the connection last opened. */
let openedAt = Number.NEGATIVE_INFINITY;
let shortConnections = 0;

/** Has to be called when the player's data have arrived. */
export function loginSucceeded(): void {
  shortConnections = 0;
}

function askPlayer(): void {
  shortConnections = 0;
  objectMgr.Single(IReconnect).GiveUp();
}

const logInAgain = (losses: number) => (losses % MAX.lostReplies ? renewConnection() : askPlayer());

onLostReply(IAutoLoginReqProto, logInAgain);
for (const request of [INorvikUserConfigReq, IWeChatLoginReq, AuthVerifyIdentity])
  onLostReply(request, losses => {
    // The player may already be in the hall, because the server has replied to a repetition of the request.
    if (stage.sceneName === 'loadingScene') logInAgain(losses);
  });

/**
 * Makes the client log in again after a while. Until it has logged in or shows the login panel, an error
 * message without buttons covers the game. `request` is the login that the server has refused for now.
 */
export function logInLater(request: Class<IProto>): void {
  objectMgr.Single(ITips).show({ content: '网络异常，请稍后再试', canCancel: false, showSureBtn: false });
  awaitReply(request);
}

/**
 * Has to be called each time the connection opens. If the previous connections were all too short for a login, closes
 * the connection, lets the player decide when to try again, and returns false.
 */
export function acceptConnection(): boolean {
  const now = clock.now();
  shortConnections = now - openedAt < SHORT ? shortConnections + 1 : 0;
  openedAt = now;
  if (shortConnections < MAX.shortConnections) return true;
  askPlayer();
  return false;
}
