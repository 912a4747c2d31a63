import type { FakeHost } from '../../src/host/fakeHost';
import type { SeededRun } from '../seededRun';
import type { Habits } from './habits';

/** Delays a callback until the player is back in the game, and then by up to `max` more seconds. */
const callsBackLate =
  (callback: string, max: number) =>
  (host: FakeHost, run: SeededRun): void => {
    const callBack = host.callBack.bind(host);
    host.callBack = (name, text) => {
      if (name === callback) host.later(() => callBack(name, text), run.below(max * 1000) / 1000);
      else callBack(name, text);
    };
  };

/** Habits of an Android application: the order and the time of its callbacks, and what they contain. */
export const hostHabits: Habits<FakeHost> = {
  'checks the reward when the player is back': callsBackLate('onVideoClose', 3),
  'reports the opening of a video late': callsBackLate('onVideoOpensuccess', 1),
  'sends the WeChat code when the player is back': callsBackLate('onGetWechatCode', 3),
};
