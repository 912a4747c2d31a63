export * from './ads';
export * from './events';
export { PlatHelper } from './hostCalls';
export * from './interfaces';
export * from './notch';
export * from './phone';
export * from './reports';
export * from './rewardedVideo';
export * from './wechatLogin';

// Registers implementations that the game does not use at present.
import './spare/ads';
