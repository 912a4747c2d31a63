export type Ease = (t: number) => number;

const power = (n: number) => (t: number) => t ** n;
const back = (run: number) => (t: number) => t * t * ((run + 1) * t - run);

/** A ball that falls and comes up again three times: when it is at its highest, and how far from the ground. */
const bounces = [
  [0, 1],
  [6 / 11, 1 / 4],
  [9 / 11, 1 / 16],
  [10.5 / 11, 1 / 64],
] as const;

/** How each family begins. */
const families = {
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
  'linear' | 'smooth' | 'fade' | 'constant' | `${keyof typeof families}${'In' | 'Out' | 'InOut' | 'OutIn'}`;

const curves = new Map<string, Ease>([
  ['linear', t => t],
  ['smooth', t => t * t * (3 - 2 * t)],
  ['fade', t => t * t * t * (t * (6 * t - 15) + 10)],
  ['constant', t => (t < 1 ? 0 : 1)],
]);
/** The first curve, then the second one. */
const halves = (first: Ease, second: Ease) => (t: number) =>
  t < 0.5 ? first(2 * t) / 2 : 0.5 + second(2 * t - 1) / 2;
const reversed = (ease: Ease) => (t: number) => 1 - ease(1 - t);

for (const [name, family] of Object.entries(families)) {
  // Some only come near their ends.
  const begin: Ease = t => (t === 0 || t === 1 ? t : family(t));
  // In the middle, the way back is longer.
  const middle = name === 'back' ? back(1.70158 * 1.525) : begin;
  curves.set(`${name}In`, begin);
  curves.set(`${name}Out`, reversed(begin));
  curves.set(`${name}InOut`, halves(middle, reversed(middle)));
  curves.set(`${name}OutIn`, halves(reversed(begin), begin));
}

export function easing(name: EaseName = 'linear'): Ease {
  return curves.get(name)!;
}
