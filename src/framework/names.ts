import type { Class } from '../engine';

// The build must not shorten class names: the container, the message codes and some analytics events use them
// as keys.

export function getTypeName(type: Class<unknown>): string {
  return type.name;
}

export function getObjectTypeName(object: object): string {
  return object.constructor.name;
}
