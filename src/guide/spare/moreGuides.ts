// Unused: parts of the guide that lead the player to the second round and to the withdrawal page.

import { objectMgr } from '../../framework';
import { homePanel, startGameGuide } from '../firstRound';
import { IGuideModel } from '../interfaces';
import { reportFinishGuide, reportShowGuide } from '../reports';
import { complete, type GuideSteps, point, start } from '../steps';

export const guideStartGame2 = startGameGuide('guide/spriteFrame/startGameTips_1');

/** Guides the player to the button that opens the withdrawal page. */
export const guideClickExtract: GuideSteps = {
  steps: [
    start('点击提现引导,第0步,启动'),
    point(
      '点击提现引导,第1步,点击提现',
      `${homePanel}/HomeMoneyView/cashNode/getMoneyBtn`,
      [250, 110],
      [80, 0],
      {
        toStep: 2,
        onStepStart: () => reportShowGuide(6),
        onStepEnd: () => {
          reportFinishGuide(6);
          objectMgr.Single(IGuideModel).isShowToast = true;
        },
      },
    ),
    complete('点击提现引导,第2步,结束'),
  ],
};
