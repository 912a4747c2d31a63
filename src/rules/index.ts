// The game server also uses this module, so the rules must not depend on the container or the engine.

export * from './cards';
export * from './cardsByValue';
export * as DDZRule from './ddzRule';
export * as CardFactory from './deck';
export * from './lists';
export * from './longestPlay';
export { TakeCardType, TakeCardTypeInfo } from './plays';
