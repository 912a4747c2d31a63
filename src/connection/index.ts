export * from './background';
export * from './coding';
export * from './connect';
export * from './header';
export * from './heartbeat';
export * from './heartbeatMessage';
export * from './interfaces';
export * from './platform';
export * from './reconnect';
export * from './redirect';
export * from './servers';
export * from './settings';
export * from './socket';
export * from './values';

// spare
import './spare/certificate';
