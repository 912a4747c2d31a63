import { IReconnect } from '../connection';
import { app, clock, type Timer } from '../engine';
import { IClose, NetMgr, objectMgr, send } from '../framework';
import { ITips, IToastBus } from '../toolkit';

/** Seconds until a step of the start-up counts as failed. */
export const STEP_TIMEOUT = 15;
/** After this many connections in a row without success, the player decides when to try again. */
const MAX_CONNECTIONS = 6;

interface Step {
  seconds: number;
  /** After this many failed attempts, `otherwise` is called. */
  tries: number;
  otherwise(): void;
}

/**
 * Keeps the start-up from waiting forever. Every step between the consent and the hall begins with a call to
 * `waitFor`. If the step fails, the client closes the connection, and then reconnects and logs in again. After
 * several failures, it goes on without the answer, or shows a dialog that lets the player try again.
 */
class StartWatch {
  private step?: Step & { name: string };
  private timer?: Timer;
  /** Failed attempts by the name of the step. */
  private readonly failures = new Map<string, number>();
  private connections = 0;

  constructor() {
    // The game only now handles answers that arrived in the background, so the step gets its full time again.
    app.onShow(() => this.restart());
  }

  /** Has to be called when the connection opens. Returns false if the client should not log in. */
  connect(): boolean {
    if (++this.connections <= MAX_CONNECTIONS) return true;
    this.stop();
    askPlayer();
    return false;
  }

  /** Begins a step, which ends the previous one. */
  waitFor(name: string, options?: Partial<Step>): void {
    this.step = { name, seconds: STEP_TIMEOUT, tries: 3, otherwise: askPlayer, ...options };
    this.restart();
  }

  /** Has to be called when the start-up is over, or when it waits for the player. */
  stop(): void {
    this.step = undefined;
    this.timer?.stop();
    this.failures.clear();
    this.connections = 0;
  }

  /** Has to be called when an answer is unusable. Also called when no answer has arrived in time. */
  fail(): void {
    const { step } = this;
    if (!step) return;
    this.step = undefined;
    const failures = (this.failures.get(step.name) ?? 0) + 1;
    this.failures.set(step.name, failures);
    console.warn(`start-up: no usable answer to "${step.name}", attempt ${failures} of ${step.tries}`);
    if (failures < step.tries) {
      objectMgr.Single(IToastBus).Show('正在重连中，请稍后...');
      send(IClose);
    } else {
      this.stop();
      step.otherwise();
    }
  }

  private restart(): void {
    this.timer?.stop();
    if (this.step) this.timer = clock.after(this.step.seconds, () => this.onTimeout());
  }

  private onTimeout(): void {
    // While the connection is closed, the client is already reconnecting, and will then start the step again.
    if (!app.hidden && NetMgr.GetNet()?.isConnected) this.fail();
  }
}

const askPlayer = () => objectMgr.Single(IReconnect).GiveUp();

export const startWatch = new StartWatch();

/**
 * Makes the client log in again after `STEP_TIMEOUT`. Until it has logged in or shows the login panel, an error
 * message without buttons covers the game.
 */
export function logInLater(): void {
  objectMgr.Single(ITips).show({ content: '网络异常，请稍后再试', canCancel: false, showSureBtn: false });
  startWatch.waitFor('later login');
}
