/*
 * Chooses a tip when a pop-up that offers a video opens, and shows it as a toast just before the
 * video. `VideoTipsCount` listens to the pop-ups and writes the text to the shared `IToastModel`.
 * Later `BeforeAdShow` is called for a clicked or a forced video, and both paths end in `showTip`,
 * which reads that text. The choice is made on opening, so a balance that changes afterwards does
 * not alter the tip until another such pop-up opens.
 */
import { Component } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { ISdkLogin } from '../../host';
import { FinishPopupView } from '../../table/round/interfaces';
import { IPopUpBus, type PopupType } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import { TaskPopView } from '../tasks/interfaces';
import { TurnTablePop } from '../wheel/interfaces';
import { WinRepeatedlyPopView } from '../winStreak/interfaces';
import { IBeforeAdShow, IToastModel, IVideoTipsDriving, IVideoTipsPassive } from './interfaces';

@AutoBind(IToastModel)
export class ToastModel extends IToastModel {}

/**
 * Does nothing while no tip has been chosen or while the guide has turned toasts off.
 */
function showTip(): void {
  const { videoTips } = objectMgr.Single(IToastModel);
  if (videoTips && objectMgr.Single(IGuideModel).isShowToast)
    objectMgr.Single(ISdkLogin).ShowForceToast(videoTips);
}

@AutoBind(IVideoTipsDriving)
export class VideoTipsDriving implements IVideoTipsDriving {
  show(): void {
    showTip();
  }
}

@AutoBind(IVideoTipsPassive)
export class VideoTipsPassive implements IVideoTipsPassive {
  cash_target = 999999999;

  show(): void {
    showTip();
  }
}

@AutoBind(IBeforeAdShow)
export class BeforeAdShow implements IBeforeAdShow {
  BeforeClickShow(): void {
    objectMgr.Single(IVideoTipsDriving).show();
  }

  BeforeForceShow(): void {
    objectMgr.Single(IVideoTipsPassive).show();
  }
}

/** The balance, in yuan, that the tips encourage the player to reach. */
const TARGET = 888;

const white = (text: string) => `<font color="#ffffff">${text}</font>`;
const accent = (text: string) => `<font color="#d5784f">${text}</font>`;

/**
 * For a balance of 12.5 the missing amount is 888 - 12.5, written with two decimals as `875.50`.
 */
const missingToTarget = (cash: number) =>
  white('再赚') +
  accent((TARGET - cash).toFixed(2)) +
  white('元') +
  white('<br/>可提现') +
  accent(`${TARGET}`) +
  white('元');

/**
 * The tip for each pop-up that offers a video. If several of these pop-ups are open, the last one in this
 * list determines the tip.
 */
const tips: { type: PopupType; text: string; always?: boolean }[] = [
  { type: TurnTablePop, text: '看完视频抽大奖', always: true },
  { type: FinishPopupView, text: '看完视频，奖励翻倍' },
  { type: WinRepeatedlyPopView, text: '看完视频领红包' },
  { type: TaskPopView, text: '看完视频领任务奖励' },
];

/** When a pop-up with a video button opens, selects the tip to show before the video. */
export class VideoTipsCount extends Component {
  private readonly open = new Set<PopupType>();

  start(): void {
    for (const { type } of tips) {
      const popup = objectMgr.Single(IPopUpBus).GetPopup(type);
      // The type must be added before `choose` runs, because `choose` relies on at least one open
      // pop-up.
      popup?.onOpen.Add(() => {
        this.open.add(type);
        this.choose();
      });
      popup?.onClose.Add(() => this.open.delete(type));
    }
  }

  private choose(): void {
    // Filtering keeps the order of `tips`, not the order of opening. With the wheel and the task
    // window open, the result is the wheel, then the task window, and the latter is taken.
    const tip = tips.filter(({ type }) => this.open.has(type)).at(-1)!;
    const { cash } = objectMgr.Single(ILobby);
    // An unknown balance does not count as poor, since no missing amount could be computed from
    // it.
    const isPoor = cash !== undefined && cash < TARGET;
    objectMgr.Single(IToastModel).videoTips = isPoor && !tip.always ? missingToTarget(cash) : tip.text;
  }
}
