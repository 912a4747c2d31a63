// The game server also uses this module, so the rules must not depend on the container or the engine.
export * as CardFactory from './cardFactory';
export * from './cards';
export * from './cardsByValue';
export * as DDZRule from './ddzRule';
export * from './lists';
export * from './longestPlay';
export { TakeCardType, TakeCardTypeInfo } from './plays';
export * from './random';
export * from './sorting';
export * from './tableNames';
