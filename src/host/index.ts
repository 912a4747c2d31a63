export * from './ads';
export * from './analytics';
export * from './events';
export * from './initSdk';
export * from './interfaces';
export * from './rewardedVideo';
export * from './sdkLogin';
