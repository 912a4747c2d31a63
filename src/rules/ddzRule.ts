export * from './classify';
export * from './compare';
export * from './hints';
