import { app, Component, stage } from '../engine';
import { AutoBind, IClose, objectMgr, send } from '../framework';
import { IDelayRunner } from './interfaces';

@AutoBind(IDelayRunner)
export class DelayRunner implements IDelayRunner {
  private isRun = false;
  private readonly queue: (() => void)[] = [];

  Start(): void {
    this.isRun = true;
  }

  Stop(): void {
    this.isRun = false;
  }

  Enqueue(func: () => void): void {
    this.queue.push(func);
  }

  Run(): void {
    if (!this.isRun) return;
    for (let func = this.queue.shift(); func; func = this.queue.shift()) func();
  }
}

/** From the login panel players go to WeChat: that login needs the connection to which they come back. */
const atLogin = () => stage.sceneName === 'loadingScene';

/** Runs what waits, and gives up a connection that has slept in the background. */
export class DelayExcuter extends Component {
  private static listens = false;

  /** From the first time on, whatever scene shows. */
  start(): void {
    if (DelayExcuter.listens) return;
    DelayExcuter.listens = true;
    app.onHide(() => {
      if (!atLogin()) objectMgr.Single(IDelayRunner).Stop();
    });
    app.onShow(() => {
      if (!atLogin()) send(IClose);
    });
  }

  update(): void {
    objectMgr.Single(IDelayRunner).Run();
  }
}
