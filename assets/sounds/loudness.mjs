import { highPass, rate } from './synthesiser.mjs';

/** In decibels. That of tunes is their highest peak. */
export const [VOICES, TUNES] = [-18, -14];

/** Exceptions from the default of -20, which is slightly quieter than voices. */
const effects = {
  'core/luckyWhell2': -21.5,
  'game/rule/sound/Bomb': -17.5,
  'game/sound/discard': -19.5,
  'game/sound/last3Second': -25,
  'game/sound/selectcard': -23,
};
export const loudnessOf = path => effects[path] ?? -20;

/**
 * Normalises a sound to a loudness in decibels. It is measured at the loudest moment, without the low
 * frequencies that phone speakers cannot play. Peaks are compressed, because several sounds that play at once
 * must not clip.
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
