export type Ease = (t: number) => number;

const power = (n: number) => (t: number) => t ** n;
const back = (overshoot: number) => (t: number) => t * t * ((overshoot + 1) * t - overshoot);

/** The path of a ball that falls and bounces three times: the time and height of each peak. */
const bounces = [
  [0, 1],
  [6 / 11, 1 / 4],
  [9 / 11, 1 / 16],
  [10.5 / 11, 1 / 64],
] as const;

const inCurves = {
  quad: power(2),
  cubic: power(3),
  quart: power(4),
  quint: power(5),
  sine: (t: number) => 1 - Math.cos((t * Math.PI) / 2),
  expo: (t: number) => 1024 ** (t - 1),
  circ: (t: number) => 1 - Math.sqrt(1 - t * t),
  elastic: (t: number) => -(1024 ** (t - 1)) * Math.sin((t - 1.1) * 5 * Math.PI),
  back: back(1.70158),
  bounce: (t: number) => Math.max(...bounces.map(([top, height]) => height - (2.75 * (1 - t - top)) ** 2)),
};

export type EaseName =
  'linear' | 'smooth' | 'fade' | 'constant' | `${keyof typeof inCurves}${'In' | 'Out' | 'InOut' | 'OutIn'}`;

const curves = new Map<string, Ease>([
  ['linear', t => t],
  ['smooth', t => t * t * (3 - 2 * t)],
  ['fade', t => t * t * t * (t * (6 * t - 15) + 10)],
  ['constant', t => (t < 1 ? 0 : 1)],
]);
/** Joins two curves: each takes half of the time and covers half of the distance. */
const join = (first: Ease, second: Ease) => (t: number) =>
  t < 0.5 ? first(2 * t) / 2 : 0.5 + second(2 * t - 1) / 2;
const reversed = (ease: Ease) => (t: number) => 1 - ease(1 - t);

for (const [name, inCurve] of Object.entries(inCurves)) {
  // Some curves do not start exactly at 0 or end exactly at 1.
  const easeIn: Ease = t => (t === 0 || t === 1 ? t : inCurve(t));
  // `backInOut` overshoots further than `backIn` and `backOut`.
  const half = name === 'back' ? back(1.70158 * 1.525) : easeIn;
  curves.set(`${name}In`, easeIn);
  curves.set(`${name}Out`, reversed(easeIn));
  curves.set(`${name}InOut`, join(half, reversed(half)));
  curves.set(`${name}OutIn`, join(reversed(easeIn), easeIn));
}

export function easing(name: EaseName = 'linear'): Ease {
  return curves.get(name)!;
}
