export { createByTypeAndId } from './deck';
export * from './spare/dealing';
