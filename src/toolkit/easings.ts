import { Component } from '../engine';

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

export type EasingName = keyof typeof enumEasing;

/** Picks the curve of the steps on its node. */
export class Easings extends Component {
  easing = enumEasing.linear;
}
