// Tunes in numbered musical notation (jianpu). 1 to 7 are the notes of a major scale, and 0 is a rest. An
// apostrophe raises a note by an octave, and a comma lowers a note by an octave. A note lasts one beat. Each
// "-" after the note adds a beat, each "_" halves the length, and a dot adds half of the length.

/** The distance of each note from the first note of the scale, in semitones. */
const steps = { 1: 0, 2: 2, 3: 4, 4: 5, 5: 7, 6: 9, 7: 11 };

export function parse(text) {
  let at = 0;
  const notes = [];
  for (const token of text.split(/[\s|]+/).filter(Boolean)) {
    if (token === '-') {
      notes.at(-1).beats++;
      at++;
      continue;
    }
    const [, step, octave, tail] = /^(\d)([',]*)([_.]*)$/.exec(token);
    const halves = tail.split('_').length - 1;
    const beats = 0.5 ** halves * (tail.includes('.') ? 1.5 : 1);
    const lift = octave.split("'").length - octave.split(',').length;
    notes.push({ at, beats, pitch: step === '0' ? undefined : steps[step] + 12 * lift });
    at += beats;
  }
  return { notes: notes.filter(note => note.pitch !== undefined), beats: at };
}

/**
 * Creates an accompaniment. `chords` contains the chord of each bar; `figures` contains the notes of each
 * chord.
 */
const accompany = (chords, figures) =>
  chords
    .split(' ')
    .map(chord => figures[chord])
    .join(' | ');

const calm = `
  3 5_ 6_ 5 - | 3_ 5_ 6_ 1'_ 5 - | 6 1'_ 6_ 5 3_ 5_ | 2 - - 3_ 5_ |
  6 5_ 6_ 1' - | 2'_ 3'_ 2'_ 1'_ 6 - | 5_ 6_ 5_ 3_ 2 3_ 5_ | 1 - - 5_ 6_ |
  1' 2'_ 1'_ 6 - | 1'_ 2'_ 3'_ 5'_ 3' - | 2' 3'_ 2'_ 1' 6 | 5 - - 3_ 5_ |
  6 1'_ 6_ 5 - | 3_ 5_ 6_ 5_ 3 2 | 1_ 2_ 3_ 5_ 2. 3_ | 1 - - - `;
const calmChords = '1 6 6 5 6 2 5 1 6 1 2 5 6 1 5 1';

const lively = `
  1'_ 1'_ 6_ 5_ 6 1' | 5_ 5_ 3_ 2_ 3 5 | 6_ 5_ 6_ 1'_ 2'_ 1'_ 6_ 5_ | 3_ 5_ 2_ 3_ 5 - |
  1'_ 1'_ 6_ 5_ 6 1' | 5_ 5_ 3_ 2_ 3 5 | 6_ 1'_ 6_ 5_ 3_ 5_ 3_ 2_ | 1 1_ 2_ 1 - |
  3'_ 3'_ 2'_ 1'_ 2' 3' | 2'_ 2'_ 1'_ 6_ 1' 2' | 1'_ 6_ 1'_ 2'_ 3'_ 2'_ 1'_ 6_ | 5_ 6_ 1'_ 6_ 5 - |
  6 6_ 1'_ 5 5_ 6_ | 3 3_ 5_ 2 2_ 3_ | 5_ 6_ 1'_ 2'_ 3'_ 2'_ 1'_ 6_ | 1' 5_ 6_ 1' - |
  0_ 5_ 6_ 1'_ 6 5 | 0_ 3_ 5_ 6_ 5 3 | 2_ 3_ 5_ 3_ 2_ 1_ 6,_ 1_ | 2 - 5 - |
  1'_ 1'_ 6_ 5_ 6 1' | 5_ 5_ 3_ 2_ 3 5 | 6_ 1'_ 2'_ 3'_ 2'_ 1'_ 6_ 5_ | 1' 1'_ 1'_ 1' - `;
const livelyChords = '1 1 6 5 1 1 5 1 6 2 6 5 6 1 5 1 6 1 2 5 1 1 5 1';

const repeatBar = (text, bars) => Array(bars).fill(text).join(' | ');

/**
 * `pace` is the number of beats per minute, and `key` is the MIDI number of the first note of the scale.
 * `instrument` and `drum` are General MIDI numbers, `strength` is the velocity, and `place` is the stereo
 * position (0 to 127).
 */
export const tunes = {
  'core/datingBGM': {
    pace: 84,
    key: 67,
    parts: [
      { instrument: 73, strength: 60, place: 70, text: calm },
      { instrument: 107, strength: 80, place: 44, text: calm },
      {
        instrument: 46,
        strength: 68,
        place: 84,
        text: accompany(calmChords, {
          1: '1,_ 5,_ 1_ 2_ 3_ 5_ 3_ 2_',
          6: '6,,_ 3,_ 6,_ 1_ 3_ 6_ 3_ 1_',
          2: "2,_ 6,_ 2_ 3_ 6_ 1'_ 6_ 3_",
          5: '5,,_ 2,_ 5,_ 6,_ 2_ 5_ 2_ 6,_',
        }),
      },
      {
        instrument: 48,
        strength: 46,
        place: 64,
        text: accompany(calmChords, { 1: '5, - 3, -', 6: '3, - 1 -', 2: '6, - 2 -', 5: '2 - 5, -' }),
      },
      {
        instrument: 32,
        strength: 62,
        place: 60,
        text: accompany(calmChords, {
          1: '1,, - 5,, -',
          6: '6,,, - 3,, -',
          2: '2,, - 6,,, -',
          5: '5,,, - 2,, -',
        }),
      },
    ],
  },
  'game/sound/bgm': {
    pace: 132,
    key: 65,
    parts: [
      { instrument: 15, strength: 96, place: 50, text: lively },
      { instrument: 105, strength: 74, place: 84, text: lively },
      {
        instrument: 45,
        strength: 60,
        place: 40,
        text: accompany(livelyChords, {
          1: '0 3_ 5_ 0 3_ 5_',
          6: '0 1_ 3_ 0 1_ 3_',
          2: '0 2_ 6_ 0 2_ 6_',
          5: '0 2_ 5_ 0 2_ 5_',
        }),
      },
      {
        instrument: 32,
        strength: 58,
        place: 64,
        text: accompany(livelyChords, {
          1: '1,, 5,,, 1,, 5,,,',
          6: '6,,, 3,, 6,,, 3,,',
          2: '2,, 6,,, 2,, 6,,,',
          5: '5,,, 2,, 5,,, 2,,',
        }),
      },
      { drum: 76, strength: 62, place: 74, text: repeatBar('0 1 0 1_ 1_', 24) },
      { drum: 54, strength: 30, place: 52, text: repeatBar('1_ 1_ 1_ 1_ 1_ 1_ 1_ 1_', 24) },
      { drum: 41, strength: 52, place: 64, text: repeatBar('1 0 1_ 1_ 0', 24) },
    ],
  },
};

const ticks = 480;

/**
 * Creates a MIDI file that contains the tune twice. The game only uses the second copy, which begins with the
 * reverb of the first copy. The tune therefore sounds continuous when it repeats.
 */
export function midi({ pace, key, parts }) {
  const events = [];
  const add = (at, ...bytes) => events.push({ at, bytes });
  add(0, 0xff, 0x51, 3, ...[16, 8, 0].map(shift => (Math.round(6e7 / pace) >> shift) & 255));
  let channel = 0;
  for (const { instrument, drum, strength, place, text } of parts) {
    if (channel === 9) channel++;
    const on = drum ? 9 : channel++;
    if (!drum) add(0, 0xc0 | on, instrument);
    add(0, 0xb0 | on, 10, drum ? 64 : place);
    add(0, 0xb0 | on, 91, 58);
    const { notes, beats } = parse(text);
    for (const start of [0, beats]) {
      for (const { at, beats: length, pitch } of notes) {
        // Imitates a musician: the first beat of a bar is louder, and notes start slightly late.
        const lean = at % 4 === 0 ? 8 : at % 1 === 0 ? 2 : -5;
        const late = ((at * 7919) % 5) * 2;
        const from = (start + at) * ticks + late;
        add(from, 0x90 | on, drum ?? key + pitch, strength + lean);
        add(from + length * ticks * 0.94, 0x80 | on, drum ?? key + pitch, 0);
      }
    }
  }
  events.sort((a, b) => a.at - b.at);
  const track = [];
  let last = 0;
  for (const { at, bytes } of [...events, { at: events.at(-1).at, bytes: [0xff, 0x2f, 0] }]) {
    const wait = Math.round(at) - last;
    last += wait;
    for (const shift of [21, 14, 7]) if (wait >> shift) track.push(((wait >> shift) & 127) | 128);
    track.push(wait & 127, ...bytes);
  }
  const head = Buffer.from([...Buffer.from('MThd'), 0, 0, 0, 6, 0, 0, 0, 1, ticks >> 8, ticks & 255]);
  const size = Buffer.alloc(4);
  size.writeUInt32BE(track.length);
  return Buffer.concat([head, Buffer.from('MTrk'), size, Buffer.from(track)]);
}

export const secondsOf = ({ pace, parts }) => (parse(parts[0].text).beats * 60) / pace;
