export * from './classify';
export * from './clickPrompt';
export * from './compare';
export * from './hints';
