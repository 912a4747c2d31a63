// Unused: makes the other players chat while somebody is thinking.

import { clock, type Timer } from '../../../engine';
import { objectMgr } from '../../../framework';
import { IConfig } from '../../seats/interfaces';
import type { ICountDownModel } from '../../turns/interfaces';
import { IChatBus, IChatsModel, type ISimpleAIChatBus } from '../interfaces';

/** For this many seconds after a play, nobody chats. */
const QUIET = 2;

const MAX_ATTEMPTS = 2;

/** Probability that an attempt to say something succeeds, in percent. */
const CHANCE = 55;

/** Makes the other players say something now and then while they wait for their turn. */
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

  /** Divides the time of a turn into equal intervals, and schedules at most one chat message in each. */
  private plan(id: number, lastTime: number): void {
    const { array: chats } = objectMgr.Single(IChatsModel);
    const attempts = Math.floor(Math.random() * (MAX_ATTEMPTS + 1));
    const share = (lastTime - QUIET) / attempts;
    for (let i = 0; i < attempts; i++) {
      const delay = QUIET + (i + Math.random()) * share;
      // The last phrase is left out, because it would sound unkind.
      const chat = chats[Math.floor(Math.random() * (chats.length - 1))];
      if (!chat || Math.random() * 100 >= CHANCE) continue;
      const time = clock.after(delay, () =>
        objectMgr.Single(IChatBus).Process({ id, message: chat.message }),
      );
      this.times.push(time);
    }
  }
}
