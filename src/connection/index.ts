export * from './background';
export * from './connect';
export * from './conversions';
export * from './frames';
export * from './heartbeat';
export * from './interfaces';
export { onLostReply } from './lostReplies';
export * from './platformReplies';
export * from './reconnect';
export * from './redirect';
export * from './requestHeader';
export * from './servers';
export * from './settings';
export * from './socket';

// Registers the certificate login, which the game does not use at present.
import './spare/certificate';
