/**
 * Builds a table from sound paths to pinyin. Fixed phrases are written out, while the words for
 * single cards and pairs are derived from one list of ranks when the module loads.
 */
const ranks = {
  3: 'san1',
  4: 'si4',
  5: 'wu3',
  6: 'liu4',
  7: 'qi1',
  8: 'ba1',
  9: 'jiu3',
  10: 'shi2',
  J: 'gou1',
  Q: 'quan1',
  K: 'lao3 kei1',
  A: 'jian1',
  2: 'er4',
};
/**
 * The override has to follow the spread, or the longer name of K would win. A single K is spoken
 * as "lao3 kei1", but a pair as "dui4 kei1".
 */
const pairs = { ...ranks, K: 'kei1' };

/**
 * Maps the path of each sound file below `audios/game` to the spoken words in pinyin. An exclamation mark
 * raises the pitch of the voice.
 */
export const voices = {
  'voice/call0': 'bu4 jiao4',
  'voice/call1': 'yi4 fen1',
  'voice/call2': 'jiao4 di4 zhu3!',
  'voice/only1': 'zhi3 sheng4 yi4 zhang1 la5!',
  'voice/only2': 'zhi3 sheng4 liang3 zhang1 la5!',
  'voice/pass/0': 'bu2 yao4',
  'voice/pass/1': 'yao4 bu4 qi3',
  'voice/pass/2': 'guo4',
  'voice/pass/3': 'bu4 chu1',
  'voice/pass/4': 'nin2 xian1 qing3',
  'rule/voice/KingBomb': 'wang2 zha4!',
  'rule/voice/Bomb': 'zha4 dan4!',
  'rule/voice/FourTwo': 'si4 dai4 liang3 dui4',
  'rule/voice/Four2One': 'si4 dai4 er4',
  'rule/voice/Three': 'san1 zhang1',
  'rule/voice/Plant': 'fei1 ji1!',
  'rule/voice/ThreeOne': 'san1 dai4 yi1',
  'rule/voice/ThreeTwo': 'san1 dai4 yi2 dui4',
  'rule/voice/SequenceTwo': 'lian2 dui4',
  'rule/voice/SequenceOne': 'shun4 zi5',
  'rule/voice/one/JOKER_Small': 'xiao3 wang2',
  'rule/voice/one/JOKER_Big': 'da4 wang2!',
};
for (const [rank, name] of Object.entries(ranks)) voices[`rule/voice/one/${rank}`] = name;
// The path ends in the rank itself, so rank 10 gives "rule/voice/two/10" with the words "dui4
// shi2".
for (const [rank, name] of Object.entries(pairs)) voices[`rule/voice/two/${rank}`] = `dui4 ${name}`;
