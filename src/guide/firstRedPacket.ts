/*
 * Opens the red packet pop-up, waits for a touch on its claim button, then restores videos. The
 * first and last steps bracket the claim with changes to shared state.
 */
import { log } from '../engine';
import { objectMgr } from '../framework';
import { GuideRedPacketPopUp } from '../hall/rewards/interfaces';
import { IRewardAd } from '../host';
import { IPopUpBus } from '../toolkit';
import { IGuideModel } from './interfaces';
import { complete, type GuideSteps, point, reported, start } from './steps';

/** Guides new players to their first red packet. This red packet requires no video. */
export const guideConfig1: GuideSteps = {
  steps: [
    start('新人红包66元引导,第0步,启动', () => {
      log('新手引导配置1,开始');
      // The locator step ends itself if its target is not shown, so the window must open first.
      objectMgr.Single(IPopUpBus).SetActiveImmediately(GuideRedPacketPopUp, true);
      objectMgr.Single(IRewardAd).isUseAd = false;
      objectMgr.Single(IGuideModel).isShowGainView = false;
    }),
    point(
      '新人红包66元引导,第1步,点击收下',
      'HallCanvas-used/guideRedPacketPopUp/View/Anim/Node/guideRedPacket/getRewardBtn',
      [430, 135],
      [180, 0],
      reported(1),
    ),
    complete('新人红包66元引导,第2步,结束', () => {
      // Undoes the start callback's change.
      objectMgr.Single(IRewardAd).isUseAd = true;
    }),
  ],
};
