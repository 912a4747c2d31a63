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

/** Names of the easings, indexed by the values of `enumEasing`. */
export const easingName = Object.values(enumEasing).filter(
  (name): name is EaseName => typeof name === 'string',
);

/** Sets the easing of all animation steps on this component's node. */
export class Easings extends Component {
  easing = enumEasing.linear;

  static getEasing(component?: Easings): EaseName {
    return (component && easingName[component.easing]) ?? 'linear';
  }
}

/** Returns the easing that is set on the node of an animation step. The default is linear. */
export function easingOf(step: Component): EaseName {
  return Easings.getEasing(step.node.get(Easings));
}
