import type { Class } from '../engine';

// The build keeps class names, because the container, the message codes and some analytics events use class
// names as keys.

export function getTypeName(type: Class<unknown>): string {
  return type.name;
}

export function getObjectTypeName(object: object): string {
  return object.constructor.name;
}
