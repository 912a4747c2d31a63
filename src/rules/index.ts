// The rules use neither the object container nor the engine, because the game server uses them too.
// `table/plays/interfaces.ts` declares the contracts through which the table uses them.
export * as CardFactory from './cardFactory';
export * from './cards';
export * from './cardsByValue';
export * as DDZRule from './ddzRule';
export * from './lists';
export * from './longestPlay';
export { TakeCardType, TakeCardTypeInfo } from './plays';
export * from './spare/lists';
export * from './spare/sorting';
export * from './spare/tableNames';
