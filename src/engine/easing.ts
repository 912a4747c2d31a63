import { Easing } from '@tweenjs/tween.js';

export type Ease = (t: number) => number;

const families = {
  quad: Easing.Quadratic,
  cubic: Easing.Cubic,
  quart: Easing.Quartic,
  quint: Easing.Quintic,
  sine: Easing.Sinusoidal,
  expo: Easing.Exponential,
  circ: Easing.Circular,
  elastic: Easing.Elastic,
  back: Easing.Back,
  bounce: Easing.Bounce,
};

export type EaseName =
  'linear' | 'smooth' | 'fade' | 'constant' | `${keyof typeof families}${'In' | 'Out' | 'InOut' | 'OutIn'}`;

const curves = new Map<string, Ease>([
  ['linear', t => t],
  ['smooth', t => t * t * (3 - 2 * t)],
  ['fade', t => t * t * t * (t * (6 * t - 15) + 10)],
  ['constant', t => (t < 1 ? 0 : 1)],
]);
for (const [name, { In, Out, InOut }] of Object.entries(families)) {
  curves.set(`${name}In`, In);
  curves.set(`${name}Out`, Out);
  curves.set(`${name}InOut`, InOut);
  curves.set(`${name}OutIn`, t => (t < 0.5 ? Out(2 * t) / 2 : 0.5 + In(2 * t - 1) / 2));
}

export function easing(name: EaseName = 'linear'): Ease {
  return curves.get(name)!;
}
