import type { Class } from '../engine';

// Class names are data: the container, the message codes and some reported events are keyed by them.

export function getTypeName(type: Class<unknown>): string {
  return type.name;
}

export function getObjectTypeName(object: object): string {
  return object.constructor.name;
}
