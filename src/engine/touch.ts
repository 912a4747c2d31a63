import type { Point } from './matrix';

export type TouchKind = 'down' | 'move' | 'up' | 'lost';
export type NodeEvent = TouchKind | 'click' | 'toggle';

export interface TouchInfo {
  /** Where the finger is, in the world. */
  world: Point;
  /** In a `down` listener: what lies behind gets the touch too. */
  pass(): void;
}
