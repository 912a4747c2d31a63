// The rules on their own: no object container, no engine, so that the game server judges plays with them too.
// What the table asks of them stands in `table/plays/interfaces.ts`.
export * as CardFactory from './cardFactory';
export * from './cards';
export * from './cardsByValue';
export * as DDZRule from './ddzRule';
export * from './dragSelection';
export * from './lists';
export { TakeCardType, TakeCardTypeInfo } from './plays';
export * from './spare/lists';
export * from './spare/sorting';
export * from './spare/tableNames';
