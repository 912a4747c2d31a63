export * from './dealing';
export { createByTypeAndId } from './deck';
