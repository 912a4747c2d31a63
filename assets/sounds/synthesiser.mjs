// A small synthesiser. A sound is an array of samples between -1 and 1.

/** The number of samples per second. */
export const rate = 48000;

const length = seconds => Math.round(seconds * rate);

/** A seeded random generator, so that the same script always generates the same files. */
let seed = 1;
const random = () => {
  seed = (seed * 16807) % 2147483647;
  return (seed / 2147483647) * 2 - 1;
};

/** Creates a sound. `value` receives the time in seconds and returns the sample. */
export const wave = (seconds, value) =>
  Float32Array.from({ length: length(seconds) }, (_, i) => value(i / rate));

export const noise = seconds => wave(seconds, random);

/** Creates a tone. `pitch` may be a function of time. `partials` are the amplitudes of the harmonics. */
export function tone(seconds, pitch, partials = [1]) {
  const at = typeof pitch === 'function' ? pitch : () => pitch;
  let phase = 0;
  return wave(seconds, t => {
    phase += (2 * Math.PI * at(t)) / rate;
    return partials.reduce((sum, strength, i) => sum + strength * Math.sin(phase * (i + 1)), 0);
  });
}

/** Creates the sound of a struck object, such as a bell. High partials decay faster than low partials. */
export const struck = (seconds, pitch, partials, decay) =>
  wave(seconds, t =>
    partials.reduce(
      (sum, [ratio, strength]) =>
        sum + strength * Math.sin(2 * Math.PI * pitch * ratio * t) * Math.exp((-t * ratio ** 0.7) / decay),
      0,
    ),
  );

export const bell = [
  [1, 1],
  [2.76, 0.5],
  [5.4, 0.25],
  [8.9, 0.1],
];
export const wood = [
  [1, 1],
  [2.6, 0.4],
  [4.2, 0.15],
];

/**
 * Applies an envelope. The volume rises for `attack` seconds, then drops to about a third of its current
 * level every `decay` seconds. The end of the sound is faded out to prevent a click.
 */
export const fade = (sound, attack, decay) =>
  sound.map((v, i) => {
    const [from, left] = [i / rate, (sound.length - i) / rate];
    return v * Math.min(1, from / attack, left / 0.03) * Math.exp(-Math.max(0, from - attack) / decay);
  });

/** A band-pass filter. `frequency` may be a function of time. */
export function band(sound, frequency, narrow = 1) {
  const at = typeof frequency === 'function' ? frequency : () => frequency;
  let [low, mid] = [0, 0];
  return sound.map((v, i) => {
    const f = 2 * Math.sin((Math.PI * Math.min(at(i / rate), rate / 7)) / rate);
    low += f * mid;
    mid += f * (v - low - mid / narrow);
    return mid / narrow;
  });
}

export function lowPass(sound, frequency) {
  const at = typeof frequency === 'function' ? frequency : () => frequency;
  let last = 0;
  return sound.map((v, i) => {
    last += (1 - Math.exp((-2 * Math.PI * at(i / rate)) / rate)) * (v - last);
    return last;
  });
}

export function highPass(sound, frequency) {
  const low = lowPass(sound, frequency);
  return sound.map((v, i) => v - low[i]);
}

/** Mixes sounds. Each argument is an array: [start in seconds, volume, sound]. */
export function mix(...parts) {
  const all = new Float32Array(Math.max(...parts.map(([start, , sound]) => length(start) + sound.length)));
  for (const [start, strength, sound] of parts) {
    const from = length(start);
    for (let i = 0; i < sound.length; i++) all[from + i] += strength * sound[i];
  }
  return all;
}

/** Adds the echoes of a small room. Later echoes are quieter and duller. */
export function reverb(sound, strength = 0.25, size = 1) {
  const echoes = [0.023, 0.037, 0.053, 0.071, 0.097, 0.127].map((delay, i) => [
    delay * size,
    strength * 0.75 ** i,
    lowPass(sound, 5000 - i * 600),
  ]);
  return mix([0, 1, sound], ...echoes);
}

/** Returns the frequency of a note. `steps` is the number of semitones above middle C. */
export const note = steps => 261.63 * 2 ** (steps / 12);

export function wavFile(sound) {
  const data = Buffer.alloc(44 + sound.length * 2);
  data.write('RIFF', 0);
  data.writeUInt32LE(36 + sound.length * 2, 4);
  data.write('WAVEfmt ', 8);
  for (const [at, value] of [
    [16, 16],
    [24, rate],
    [28, rate * 2],
  ])
    data.writeUInt32LE(value, at);
  for (const [at, value] of [
    [20, 1],
    [22, 1],
    [32, 2],
    [34, 16],
  ])
    data.writeUInt16LE(value, at);
  data.write('data', 36);
  data.writeUInt32LE(sound.length * 2, 40);
  for (const [i, v] of sound.entries()) {
    data.writeInt16LE(Math.round(32767 * Math.max(-1, Math.min(1, v))), 44 + i * 2);
  }
  return data;
}
