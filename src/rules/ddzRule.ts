export * from './beats';
export * from './handCheck';
export * from './hints';
export * from './plays';
export * from './selectionPrompt';
