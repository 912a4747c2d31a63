// Makes all sounds anew and writes them to assets/kept/audios, which is committed: the build does not need
// the programs used here. Debian: apt-get install espeak-ng ffmpeg fluid-soundfont-gm fluidsynth sox
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { effects } from './effects.mjs';
import { midi, secondsOf, tunes } from './tunes.mjs';
import { voices } from './voices.mjs';
import { rate, wavFile } from './wave.mjs';

const kept = join(dirname(dirname(fileURLToPath(import.meta.url))), 'kept', 'audios');
const work = mkdtempSync(join(tmpdir(), 'sounds-'));
const [raw, shaped] = ['raw.wav', 'shaped.wav'].map(name => join(work, name));
const run = (program, ...words) => execFileSync(program, words.join(' ').split(' '), { stdio: 'pipe' });

/** Brings a sound to a loudness, measured where it is loudest, and rounds off what would clip. */
function even(samples, loudness) {
  const window = Math.min(samples.length, Math.round(0.25 * rate));
  let [sum, most] = [0, 0];
  samples.forEach((v, i) => {
    sum += v * v - (i >= window ? samples[i - window] ** 2 : 0);
    most = Math.max(most, sum);
  });
  const strength = loudness / Math.sqrt(most / window);
  const knee = 0.6;
  return samples.map(v => {
    const loud = Math.abs(v * strength);
    return (
      Math.sign(v) * (loud < knee ? loud : knee + (0.9 - knee) * Math.tanh((loud - knee) / (0.9 - knee)))
    );
  });
}

function keep(path, wav, kilobits) {
  const file = join(kept, `${path}.ogg`);
  mkdirSync(dirname(file), { recursive: true });
  run(
    'ffmpeg',
    '-v error -y -i',
    wav,
    '-map_metadata -1 -fflags +bitexact -flags:a +bitexact -c:a libopus -b:a',
    `${kilobits}k`,
    file,
  );
}

const samplesOf = wav => {
  const data = readFileSync(wav);
  const start = data.indexOf('data') + 8;
  return Float32Array.from(
    { length: (data.length - start) >> 1 },
    (_, i) => data.readInt16LE(start + 2 * i) / 32768,
  );
};

const quiet = {
  'game/sound/selectcard': 0.035,
  'game/sound/last3Second': 0.07,
  'core/luckyWhell2': 0.07,
  'game/sound/discard': 0.1,
};
for (const [path, make] of Object.entries(effects)) {
  writeFileSync(shaped, wavFile(even(make(), quiet[path] ?? 0.13)));
  keep(path, shaped, 40);
}

for (const [path, words] of Object.entries(voices)) {
  const speed = words.split(' ').length > 2 ? 130 : 108;
  const pitch = words.endsWith('!') ? 64 : 52;
  const voice = `-v cmn-latn-pinyin+f2 -a 70 -s ${speed} -p ${pitch} -w ${raw}`.split(' ');
  execFileSync('espeak-ng', [...voice, words.replace('!', '')]);
  // Without the silence round it, warmer, less sharp, and in a small room.
  const silence = 'silence 1 0.01 0.5% reverse';
  run(
    'sox',
    `-G ${raw} -r ${rate} -b 16 ${shaped} ${silence} ${silence} highpass 110 equalizer 240 1q 3`,
    'equalizer 3100 1q -4 lowpass 8500 chorus 0.8 0.9 21 0.22 0.25 1.6 -s reverb 14 40 40 60 fade 0.004 reverse fade 0.06 reverse',
  );
  writeFileSync(shaped, wavFile(even(samplesOf(shaped), 0.17)));
  keep(`game/${path}`, shaped, 28);
}

for (const [path, tune] of Object.entries(tunes)) {
  const score = join(work, 'tune.mid');
  const length = Math.round(secondsOf(tune) * rate);
  writeFileSync(score, midi(tune));
  run('fluidsynth', `-ni -g 0.8 -r ${rate} -F ${raw} /usr/share/sounds/sf2/FluidR3_GM.sf2 ${score}`);
  run('sox', `${raw} -b 16 ${shaped} trim ${length}s ${length}s gain -n -14`);
  keep(path, shaped, 40);
}
rmSync(work, { recursive: true });
