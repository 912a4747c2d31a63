/*
 * Keeps one counter per seat that has played cards in the round. A seat gets its entry with its
 * first play, so an empty list means that nobody has played yet. `isRunFirst` relies on this, and
 * callers must therefore not call `Inc` for a pass.
 */
import { AutoBind } from '../../framework';
import { RoundState } from '../round/roundState';
import type { ICardCountModel } from '../seats/interfaces';
import { IOutCardCount, IOutCardCountBus } from './interfaces';

@AutoBind(IOutCardCount)
export class OutCardCount implements IOutCardCount {
  constructor(
    public id = 0,
    public count = 0,
  ) {}
}

@RoundState(IOutCardCountBus)
export class OutCardCountBus implements IOutCardCountBus {
  private readonly array: ICardCountModel[] = [];

  Inc(token: number): void {
    const seat = this.find(token);
    if (seat) seat.count++;
    else this.array.push(new OutCardCount(token, 1));
  }

  Clear(): void {
    this.array.length = 0;
  }

  isRunFirst(): boolean {
    return this.array.length === 0;
  }

  getCount(token: number): number {
    return this.find(token)?.count ?? 0;
  }

  private find(token: number): ICardCountModel | undefined {
    return this.array.find(({ id }) => id === token);
  }
}
