// Generates all sounds in assets/kept/audios. The sounds are committed, so that the build does not need the
// programs that this script runs. To install these programs on Debian:
// apt-get install espeak-ng ffmpeg fluid-soundfont-gm fluidsynth sox
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { effects } from './effects.mjs';
import { loudnessOf, normalise, TUNES, VOICES } from './loudness.mjs';
import { voices } from './spokenWords.mjs';
import { rate, wavFile } from './synthesiser.mjs';
import { midi, secondsOf, tunes } from './tunes.mjs';

const kept = join(dirname(dirname(fileURLToPath(import.meta.url))), 'kept', 'audios');
const tempDir = mkdtempSync(join(tmpdir(), 'sounds-'));
const [raw, edited] = ['raw.wav', 'edited.wav'].map(name => join(tempDir, name));
const run = (program, ...options) => execFileSync(program, options.join(' ').split(' '), { stdio: 'pipe' });

function encode(path, wav, kilobits) {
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

/** Changes the second half of a recording so that this half can be looped without an audible click. */
function closeLoop(wav, length) {
  const data = readFileSync(wav);
  const copySize = 4 * length; // two channels, two bytes per sample
  const end = data.indexOf('data') + 8 + 2 * copySize;
  const overlap = rate / 50;
  for (let i = 0; i < 2 * overlap; i++) {
    const at = end - 4 * overlap + 2 * i;
    const [second, first] = [data.readInt16LE(at), data.readInt16LE(at - copySize)];
    data.writeInt16LE(Math.round(second + ((first - second) * i) / (2 * overlap)), at);
  }
  writeFileSync(wav, data);
}

for (const [path, make] of Object.entries(effects)) {
  writeFileSync(edited, wavFile(normalise(make(), loudnessOf(path))));
  encode(path, edited, 32);
}

for (const [path, words] of Object.entries(voices)) {
  // Longer phrases are spoken faster, because the next player does not wait for the end of a phrase.
  const speed = Math.max(108, 52 + 28 * words.split(' ').length);
  const pitch = words.endsWith('!') ? 64 : 52;
  const voice = `-v cmn-latn-pinyin+f2 -a 70 -s ${speed} -p ${pitch} -w ${raw}`.split(' ');
  execFileSync('espeak-ng', [...voice, words.replace('!', '')]);
  // Trims the silence at both ends and softens the voice.
  const silence = 'silence 1 0.01 0.5% reverse';
  run(
    'sox',
    `-R ${raw} -r ${rate} -b 16 ${edited} ${silence} ${silence} gain -6 highpass 200`,
    'equalizer 3100 1q -2 lowpass 8500 chorus 0.8 0.9 21 0.22 0.25 1.6 -s reverb 14 40 40 60 fade 0.004 reverse fade 0.06 reverse',
  );
  writeFileSync(edited, wavFile(normalise(samplesOf(edited), VOICES)));
  encode(`game/${path}`, edited, 28);
}

for (const [path, tune] of Object.entries(tunes)) {
  const score = join(tempDir, 'tune.mid');
  const length = Math.round(secondsOf(tune) * rate);
  writeFileSync(score, midi(tune));
  run('fluidsynth', `-ni -g 0.8 -r ${rate} -F ${raw} /usr/share/sounds/sf2/FluidR3_GM.sf2 ${score}`);
  closeLoop(raw, length);
  run('sox', `-R ${raw} -b 16 ${edited} trim ${length}s ${length}s gain -n ${TUNES}`);
  encode(path, edited, 32);
}
rmSync(tempDir, { recursive: true });
