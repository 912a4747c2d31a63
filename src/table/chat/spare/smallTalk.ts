// Spare: the other seats say something while one of them thinks.

import { clock, type Timer } from '../../../engine';
import { objectMgr } from '../../../framework';
import { IConfig } from '../../seats/interfaces';
import type { ICountDownModel } from '../../turns/interfaces';
import { IChatBus, IChatsModel, type ISimpleAIChatBus } from '../interfaces';

/** In seconds, from the play on. */
const QUIET = 2;

const MOST_ATTEMPTS = 2;

/** In percent. */
const CHANCE = 55;

/** Whoever does not have to act may say something in the meantime. */
export class SimpleAIChatBus implements ISimpleAIChatBus {
  private times: Timer[] = [];

  Clear(): void {
    for (const time of this.times) time.stop();
    this.times = [];
  }

  Chat({ id: acting, lastTime }: ICountDownModel): void {
    this.Clear();
    for (let id = 1; id < objectMgr.Single(IConfig).maxPlayer; id++) {
      if (id !== acting) this.plan(id, lastTime);
    }
  }

  /** Each attempt has its own share of the time. */
  private plan(id: number, lastTime: number): void {
    const { array: chats } = objectMgr.Single(IChatsModel);
    const attempts = Math.floor(Math.random() * (MOST_ATTEMPTS + 1));
    const share = (lastTime - QUIET) / attempts;
    for (let i = 0; i < attempts; i++) {
      const delay = QUIET + (i + Math.random()) * share;
      const chat = chats[Math.floor(Math.random() * (chats.length - 1))]; // the last one would be unkind
      if (!chat || Math.random() * 100 >= CHANCE) continue;
      const time = clock.after(delay, () =>
        objectMgr.Single(IChatBus).Process({ id, message: chat.message }),
      );
      this.times.push(time);
    }
  }
}
