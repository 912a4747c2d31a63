import type { Class } from '../engine';

// The build must not shorten class names. The container, the table of message codes and some analytics events
// use class names as keys.

export function getTypeName(type: Class<unknown>): string {
  return type.name;
}

export function getObjectTypeName(object: object): string {
  return object.constructor.name;
}
