export * from './beats';
export * from './classify';
export * from './hints';
export * from './spare/selectionPrompt';
