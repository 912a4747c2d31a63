export * from './ads';
export * from './analytics';
export * from './events';
export * from './interfaces';
export * from './rewardedVideo';
export * from './sdkLogin';
export * from './statusBar';

// spare
import './spare/ads';
