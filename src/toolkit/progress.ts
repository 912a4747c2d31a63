/*
 * Turns a pair of numbers into a fraction from 0 to 1 and passes it to a view, both as a number
 * for the bar and as formatted text. The bus limits the value first, so formatters do not have to
 * handle other ranges.
 */
import { type Class, Component, type Label, type Sprite } from '../engine';
import { AutoBind, IObjectMgrEx, objectMgr } from '../framework';
import { type IProcessModel, IProcessTxtFormater, type IProcessView, IProcessViewBus } from './interfaces';

/** A progress bar with a label. */
export class ProcessView extends Component implements IProcessView {
  percentImg!: Sprite;
  percentTxt!: Label;

  set percent(percent: number) {
    this.percentImg.filled = percent;
  }

  set percentStr(text: string) {
    this.percentTxt.text = text;
  }
}

@AutoBind(IProcessTxtFormater)
export class DefaultProcessTxtFormater implements IProcessTxtFormater {
  format(percent: number): string {
    // Rounds down, so that 100% appears only at the very end: 0.999 gives 99%.
    return `${Math.floor(percent * 100)}%`;
  }
}

@AutoBind(IProcessViewBus)
export class ProcessViewBus implements IProcessViewBus {
  /** Uses the default formatter if `formatter` is not registered. */
  Process(model: IProcessModel, view: IProcessView, formatter?: Class<IProcessTxtFormater>): void {
    // Stays empty without a `formatter` or a registered instance of it. The default is then used
    // below.
    const custom = formatter && objectMgr.Single(IObjectMgrEx).FindByType(formatter, formatter);
    // 0 of 0 counts as 0%.
    const percent = Math.min(1, Math.max(0, model.min / model.max || 0));
    view.percent = percent;
    view.percentStr = (custom ?? objectMgr.Single(IProcessTxtFormater)).format(percent);
  }
}
