import { highPass, rate } from './synthesiser.mjs';

/** The loudness of voices, and the highest peak of tunes, in decibels. */
export const [VOICES, TUNES] = [-18, -14];

/** Effects whose loudness is not the default of -20 decibels. */
const effects = {
  'core/luckyWhell2': -21.5,
  'game/rule/sound/Bomb': -17.5,
  'game/sound/discard': -19.5,
  'game/sound/last3Second': -25,
  'game/sound/selectcard': -23,
};
export const loudnessOf = path => effects[path] ?? -20;

/**
 * Normalises a sound to a loudness in decibels. The loudness is measured at the loudest moment, without the
 * low frequencies that phone speakers cannot play. Peaks are compressed, so that several sounds can play
 * together without clipping.
 */
export function normalise(samples, decibels) {
  const heard = highPass(samples, 650);
  const window = Math.min(samples.length, Math.round(0.25 * rate));
  let [sum, most] = [0, 0];
  heard.forEach((v, i) => {
    sum += v * v - (i >= window ? heard[i - window] ** 2 : 0);
    most = Math.max(most, sum);
  });
  const strength = 10 ** (decibels / 20) / Math.sqrt(most / window);
  const [knee, top] = [0.45, 0.65];
  return samples.map(v => {
    const loud = Math.abs(v * strength);
    return (
      Math.sign(v) * (loud < knee ? loud : knee + (top - knee) * Math.tanh((loud - knee) / (top - knee)))
    );
  });
}
