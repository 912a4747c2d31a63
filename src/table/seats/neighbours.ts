/*
 * Walks around the three seats 0, 1 and 2 in a circle: 0 follows 2, and 2 comes before 0.
 */
import { AutoBind } from '../../framework';
import { ITokenTaker } from './interfaces';

@AutoBind(ITokenTaker)
export class CurrSeatTaker implements ITokenTaker {
  Next(current: number): number {
    return current >= 2 ? current - 2 : current + 1;
  }

  Previous(current: number): number {
    return current <= 0 ? current + 2 : current - 1;
  }
}
