// The rules on their own: no object container, no engine, so that the game server judges plays with them too.
// What the table asks of them stands in `interfaces.ts`.
export * from './cardFactory';
export * from './cards';
export * from './composition';
export * as DDZRule from './ddzRule';
export * from './dragHand';
export * from './utilities';
