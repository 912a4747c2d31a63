import { Component, type EaseName } from '../engine';

export enum enumEasing {
  linear,
  smooth,
  fade,
  constant,
  quadIn,
  quadOut,
  quadInOut,
  quadOutIn,
  cubicIn,
  cubicOut,
  cubicInOut,
  cubicOutIn,
  quartIn,
  quartOut,
  quartInOut,
  quartOutIn,
  quintIn,
  quintOut,
  quintInOut,
  quintOutIn,
  sineIn,
  sineOut,
  sineInOut,
  sineOutIn,
  expoIn,
  expoOut,
  expoInOut,
  expoOutIn,
  circIn,
  circOut,
  circInOut,
  circOutIn,
  elasticIn,
  elasticOut,
  elasticInOut,
  elasticOutIn,
  backIn,
  backOut,
  backInOut,
  backOutIn,
  bounceIn,
  bounceOut,
  bounceInOut,
  bounceOutIn,
}

/** The names by index. */
export const easingName = Object.values(enumEasing).filter(
  (name): name is EaseName => typeof name === 'string',
);

/** Picks the curve of the steps on its node. */
export class Easings extends Component {
  easing = enumEasing.linear;

  static getEasing(component?: Easings): EaseName {
    return (component && easingName[component.easing]) ?? 'linear';
  }
}

/** The curve of a step, read at each play. */
export function easingOf(step: Component): EaseName {
  return Easings.getEasing(step.node.get(Easings));
}
