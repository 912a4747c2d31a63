export * from './ads';
export * from './analytics';
export * from './events';
export * from '../account/hostStart';
export * from './interfaces';
export * from './rewardedVideo';
export * from './sdkLogin';
