export * from './ads';
export * from './analytics';
export * from './events';
export * from './interfaces';
export * from './rewardedVideo';
export * from './sdkLogin';
export * from './statusBar';

// No scene shows these advertisements.
import './spare/ads';
