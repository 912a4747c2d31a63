/*
 * Turns an amount into yuan text with a fixed number of decimals, so 1.5 becomes 1.50元.
 */
import { AutoBind } from '../../framework';
import { IMoneyFormator } from './interfaces';

@AutoBind(IMoneyFormator)
export class MoneyFormator implements IMoneyFormator {
  format(m: number, fixed = 2): string {
    return `${m.toFixed(fixed)}元`;
  }
}
