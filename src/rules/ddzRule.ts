export * from './beats';
export * from './hints';
export * from './plays';
export * from './spare/handCheck';
export * from './spare/selectionPrompt';
