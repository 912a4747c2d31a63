export * from './ads';
export * from './events';
export { PlatHelper } from './hostCalls';
export * from './interfaces';
export * from './notch';
export * from './phone';
export * from './reports';
export * from './rewardedVideo';
export * from './wechatLogin';
