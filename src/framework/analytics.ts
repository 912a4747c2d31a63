import { clock } from '../engine';
import { AutoBind } from './container';

/** Measures durations. `mark` is the name of a measurement. */
export abstract class IDurationBus {
  abstract Start(mark: string): void;
  /** Returns the milliseconds since `Start`, or 0 if the measurement is not running. */
  abstract End(mark: string): number;
}

@AutoBind(IDurationBus)
export class DurationBus implements IDurationBus {
  private readonly starts = new Map<string, number>();

  Start(mark: string): void {
    this.starts.set(mark, clock.now());
  }

  End(mark: string): number {
    const start = this.starts.get(mark);
    this.starts.delete(mark);
    return start === undefined ? 0 : Math.round((clock.now() - start) * 1000);
  }
}

export class KVPair {
  constructor(
    readonly key: string,
    readonly value: string,
  ) {}
}

/** Reports user actions to the analytics service. */
export abstract class IAnalizeEvent {
  abstract SetEvent(key: string, values: KVPair[]): void;
}
