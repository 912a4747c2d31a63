/*
 * Builds the game's sound effects from a few small recipes, which shape noise or tones into single
 * hits, rings and sweeps. The recipes return samples, and `mix` lays them over one another from
 * entries of start time in seconds, level and samples; many effects then pass the whole mix
 * through `reverb`. The table holds functions, so an effect is computed only when its function is
 * called. The sounds are normalised afterwards, so the levels in a mix matter in relation to each
 * other and not as final loudness.
 */
import { band, bell, fade, lowPass, mix, noise, note, reverb, struck, tone, wood } from './synthesiser.mjs';

/**
 * A short burst of noise around `frequency`, with the hiss above 1.5 times that value damped: 2400
 * gives a limit of 3600. `seconds` sets the length apart from `decay`; the calls here make it more
 * than six times the decay, so keep that proportion when changing either.
 */
const slap = (seconds, frequency, decay) =>
  fade(lowPass(band(noise(seconds), frequency, 0.8), 1.5 * frequency), 0.001, decay);
/**
 * The pitch starts at `from` and falls towards `to` at a fixed speed, whatever the decay. With 190
 * and 38 it is about 46 after 0.1 s, since 152 * exp(-3) is about 8. The length follows the decay,
 * so a longer decay also makes more samples.
 */
const thump = (from, to, decay) =>
  fade(
    tone(decay * 6, t => to + (from - to) * Math.exp(-t * 30)),
    0.002,
    decay,
  );
/**
 * The length grows with the decay: the default of 0.35 gives 1.75 s.
 */
const ding = (steps, decay = 0.35) => struck(decay * 5, note(steps), bell, decay);
/**
 * Works like `ding` with `wood` in place of `bell`, and a default length of only 0.3 s.
 */
const knock = (steps, decay = 0.05) => struck(decay * 6, note(steps), wood, decay);
/**
 * Two rings make one clink: a soft, short one, then after 55 ms a louder and longer one five steps
 * higher. `coin(31)` thus rings at 31 and 36.
 */
const coin = steps => mix([0, 0.6, ding(steps, 0.08)], [0.055, 1, ding(steps + 5, 0.22)]);

/** A brass-like tone that becomes duller as it fades. */
const horn = (steps, seconds) =>
  lowPass(
    fade(
      tone(
        seconds + 0.25,
        t => note(steps) * (1 + 0.003 * Math.sin(34 * t)),
        [1, 0.7, 0.5, 0.35, 0.22, 0.14],
      ),
      0.025,
      seconds * 0.8,
    ),
    t => 900 + 3200 * Math.exp(-t * 5),
  );

/**
 * Returns entries for `mix`, to be spread into its arguments. They start at 0, `gap`, 2 * `gap`
 * and so on, all at level 1; to start a run later or play it more softly, map over its entries, as
 * `finish0` does.
 */
const run = (steps, gap, sound) => steps.map((step, i) => [i * gap, 1, sound(step)]);
/**
 * The frequency moves by equal ratios in equal times, so from 2500 to 7000 it passes about 4183
 * halfway, not 4750. The sine swells from zero to full level in the middle and back almost to
 * zero, so the sweep needs no `fade` against clicks. The index stays below the length, which keeps
 * the sine from going negative, where the power of 1.5 would give NaN.
 */
const sweep = (seconds, from, to) =>
  band(noise(seconds), t => from * (to / from) ** (t / seconds), 2.5).map(
    (v, i, all) => v * Math.sin((Math.PI * i) / all.length) ** 1.5,
  );

/** The times, in seconds, at which pegs pass the pointer while the wheel slows down. */
const pegs = Array.from({ length: 44 }, (_, i) => 1 + 3.5 * (1 - (1 - (i + 0.5) / 44) ** 0.25));

/**
 * An explosion. It starts after 0.04 s, when the cards have landed on the table. Phone speakers cannot play
 * the low boom, but they can play the crack and the roar.
 */
const blast = seconds =>
  mix(
    [0.04, 1, slap(0.4, 2600, 0.05)],
    [
      0.04,
      1,
      fade(
        band(noise(seconds), t => 500 + 1300 * Math.exp(-t * 6), 0.9),
        0.002,
        seconds / 4,
      ),
    ],
    [0.04, 0.3, thump(190, 38, seconds / 7)],
    ...[0.2, 0.29, 0.35, 0.48, 0.64].map((at, i) => [at, 0.3 - 0.05 * i, slap(0.15, 3400 - 300 * i, 0.02)]),
  );

/** Maps the path of each sound file in the folder `audios` to a function that generates the sound. */
export const effects = {
  'core/huode': () =>
    reverb(
      mix(...run([12, 16, 19, 24], 0.075, s => ding(s, 0.3)), [0.32, 0.7, coin(31)], [0.42, 0.5, coin(28)]),
      0.3,
    ),
  'core/guideRedPackage': () =>
    reverb(
      mix(
        ...Array.from({ length: 16 }, (_, i) => [
          0.06 * i + 0.012 * (i % 3),
          0.45 + 0.1 * (i % 4),
          coin([26, 31, 28, 33, 24][i % 5]),
        ]),
      ),
      0.2,
    ),
  'core/luckyWhell': () =>
    reverb(
      mix(
        ...run([12, 16, 19, 24, 28, 31], 0.085, s => ding(s, 0.32)),
        [0.52, 0.5, horn(12, 0.5)],
        [0.52, 0.4, horn(16, 0.5)],
        [0.52, 0.35, horn(19, 0.5)],
      ),
      0.3,
    ),
  'core/luckyWhell2': () =>
    mix(
      ...Array.from({ length: 14 }, (_, i) => [i * 0.068, 0.12 + 0.03 * i, knock(7, 0.03)]),
      ...pegs.map(at => [at, 0.75, knock(19, 0.022)]),
    ),
  'game/sound/discard': () =>
    mix(
      [0, 1, slap(0.12, 2400, 0.012)],
      [0.014, 0.7, slap(0.12, 2000, 0.016)],
      [0.002, 0.2, thump(240, 100, 0.03)],
    ),
  'game/sound/selectcard': () => mix([0, 0.6, slap(0.05, 3400, 0.007)], [0, 0.4, knock(24, 0.012)]),
  'game/sound/warn': () =>
    reverb(
      mix(...run([12, 12, 19], 0.13, s => knock(s, 0.07)), ...run([12, 12, 19], 0.13, s => ding(s, 0.12))),
      0.2,
    ),
  'game/sound/last3Second': () =>
    mix(
      ...[0, 1, 2].flatMap(s => [
        [s, 1, knock(21, 0.035)],
        [s + 0.5, 0.55, knock(16, 0.035)],
      ]),
    ),
  'game/sound/spring': () =>
    reverb(
      mix(
        ...run([7, 9, 12, 14, 16, 19, 21, 24], 0.06, s => ding(s, 0.25)),
        [0.5, 0.9, ding(28, 0.6)],
        [0.5, 0.6, ding(31, 0.6)],
        [0.4, 0.12, sweep(0.7, 2500, 7000)],
      ),
      0.35,
    ),
  'game/sound/finish0': () =>
    reverb(
      mix(
        [0, 0.8, horn(7, 0.14)],
        [0.17, 0.8, horn(7, 0.1)],
        [0.3, 0.8, horn(12, 0.2)],
        [0.52, 0.8, horn(9, 0.12)],
        [0.68, 0.8, horn(14, 0.16)],
        [0.88, 0.75, horn(12, 1)],
        [0.88, 0.65, horn(16, 1)],
        [0.88, 0.6, horn(19, 1)],
        [0.88, 0.9, thump(150, 65, 0.12)],
        ...run([24, 28, 31, 36], 0.09, s => ding(s, 0.45)).map(([at, , sound]) => [at + 0.95, 0.4, sound]),
      ),
      0.35,
    ),
  'game/sound/finish1': () =>
    reverb(
      mix(
        ...[
          [0, 21],
          [0.26, 19],
          [0.52, 16],
          [0.86, 12],
        ].map(([at, s], i) => [
          at,
          0.8,
          fade(
            tone(1.1, t => note(s) * (1 + 0.006 * Math.sin(30 * t) * Math.min(1, t * 3)), [1, 0.35, 0.12]),
            0.02,
            i === 3 ? 0.4 : 0.16,
          ),
        ]),
      ),
      0.4,
      1.4,
    ),
  'game/rule/sound/Bomb': () => reverb(blast(1.5), 0.35, 1.6),
  'game/rule/sound/SequenceThree': () =>
    mix(
      [0, 1, sweep(1.25, 350, 2600)],
      [
        0,
        0.35,
        fade(
          tone(1.25, t => 90 + 150 * Math.sin((Math.PI * t) / 1.25), [1, 0.6, 0.4, 0.3]),
          0.3,
          0.5,
        ),
      ],
    ),
  'game/rule/sound/SequenceTwo': () =>
    reverb(
      mix(
        ...run([12, 14, 16, 19, 21, 24], 0.07, s => mix([0, 0.6, knock(s, 0.06)], [0, 0.5, ding(s, 0.12)])),
      ),
      0.25,
    ),
  'game/rule/sound/SequenceOne': () =>
    mix(
      [0, 0.8, sweep(0.55, 900, 5200)],
      ...Array.from({ length: 9 }, (_, i) => [0.05 * i, 0.4, slap(0.06, 2400 + 260 * i, 0.009)]),
    ),
};
