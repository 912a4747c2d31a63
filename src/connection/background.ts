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

/** Players leave the game to log in with WeChat. The connection has to stay open until they return. */
const atLogin = () => stage.sceneName === 'loadingScene';

/** Runs the callbacks of `IDelayRunner`. Also reconnects when the game returns from the background. */
export class DelayExcuter extends Component {
  private static listens = false;

  /** Registers the listeners only once, because a scene change does not remove them. */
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
