// Unused: turns marquee messages about large withdrawals into banners.

import { AutoBind } from '../../../framework';
import type { MarquessData } from '../../marquees/interfaces';
import { IWithdrawBarrageConvert, type IWithdrawBarrageModel } from '../interfaces';

/** Only withdrawals above this amount in yuan get a banner. */
const LARGE = 100;

@AutoBind(IWithdrawBarrageConvert)
export class WithdrawBarrageConvert implements IWithdrawBarrageConvert {
  ToModel(list: readonly MarquessData[]): IWithdrawBarrageModel | undefined {
    for (const { desc, head } of list) {
      const model = this.getBarrage(desc, head);
      if (model) return model;
    }
    return undefined;
  }

  /** Parses a message such as "清风成功提现200元". */
  getBarrage(text: string, headUrl: string): IWithdrawBarrageModel | undefined {
    const [name = '', rest = ''] = text.split('成功');
    const money = Number(this.getContent(rest, '提现', '元'));
    return money > LARGE ? { money, name, headUrl, city: '', desc: '' } : undefined;
  }

  /** Returns the text between the first `startMark` and the first `endMark`. */
  getContent(text: string, startMark: string, endMark: string): string {
    return text.slice(text.indexOf(startMark) + startMark.length, text.indexOf(endMark));
  }

  /** Removes the time from a message such as "3分钟前,清风成功提现200元". */
  removeHead(text: string): string {
    const mark = '分钟前,';
    const at = text.indexOf(mark);
    return at < 0 ? text : text.slice(at + mark.length);
  }
}
