export * from './beats';
export * from './hints';
export * from './plays';
