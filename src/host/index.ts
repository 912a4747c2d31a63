export * from './ads';
export * from './analytics';
export * from './events';
export * from './interfaces';
export * from './phone';
export * from './rewardedVideo';
export * from './statusBar';
export * from './wechatLogin';

// spare
import './spare/ads';
