import type { FakeHost } from '../../src/host/fakeHost';
import type { SeededRun } from '../seededRun';
import type { Habits } from './habits';

type Habit = Habits<FakeHost>[string];

/** Calls `react` instead of one of the game's functions for the host. `react` can call the function itself. */
const at =
  (callback: string, react: (call: () => void, host: FakeHost, run: SeededRun) => void): Habit =>
  (host, run) => {
    const callBack = host.callBack.bind(host);
    host.callBack = (name, text) => {
      const call = () => callBack(name, text);
      if (name === callback) react(call, host, run);
      else call();
    };
  };

/** Calls back when the player has returned to the game, up to `max` seconds later. */
const late = (callback: string, max: number) =>
  at(callback, (call, host, run) => host.later(call, run.below(max * 1000) / 1000));

/** Habits of an Android application: the order and the time of its callbacks, and what they contain. */
export const hostHabits: Habits<FakeHost> = {
  'calls back twice': host => {
    const callBack = host.callBack.bind(host);
    host.callBack = (name, text) => {
      callBack(name, text);
      callBack(name, text);
    };
  },
  'checks whether the player has earned the reward': late('onVideoClose', 3),
  'reports the opening of a video late': late('onVideoOpensuccess', 1),
  'sends the WeChat code late': late('onGetWechatCode', 3),
  'sends the id late': late('onHSDidCall', 20),
  'leaves the advertisement open after the video': at('onVideoClose', (call, host, run) => {
    call();
    host.later(() => {}, run.seconds(10));
  }),
  'shows the game for a moment before another page': (host, run) => {
    const comeBack = host.comeBack.bind(host);
    host.comeBack = () => {
      comeBack();
      host.later(() => host.leave(), run.seconds(1));
      host.later(comeBack, run.seconds(5));
    };
  },
  'covers the game with the first advertisement': at('initAntiDown', (call, host, run) => {
    call();
    host.later(() => host.leave(), run.seconds(1));
    host.later(() => host.comeBack(), run.seconds(8));
  }),
  'opens videos that cannot be played': at('onVideoError', (call, host) => {
    host.leave();
    host.callBack('onVideoOpensuccess');
    host.later(call);
    host.later(() => host.comeBack());
  }),
  'passes booleans and numbers as texts': host => {
    const { callStatic, callBack } = host;
    host.callStatic = (...call) => String(callStatic.apply(host, call) ?? '');
    host.callBack = (name, text) => callBack.call(host, name, text?.replace(/(?<=:)(true|false)/, '"$&"'));
  },
};
