/*
 * Leads the player in four steps to the withdrawal button and then to the close button. A touch
 * beside either target jumps to index 3, the last step, and so ends the guide.
 */
import { log } from '../engine';
import { complete, type GuideSteps, point, reported, start } from './steps';

const page = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim';

/** Guides the player through the first visit to the withdrawal page. */
export const guideConfig5: GuideSteps = {
  steps: [
    start('提现引导, 第0步, 启动', () => log('新手引导配置2,开始')),
    point(
      '提现引导, 第2步, 点击提现',
      `${page}/Node/ExtractViewNew/extractScrollView/view/content/ExtractButton`,
      [802, 162],
      [200, -10],
      { toStep: 3, ...reported(7) },
    ),
    point('提现引导, 第2步, 点击关闭', `${page}/CloseBtn`, [200, 175], [80, -40], { toStep: 3 }),
    complete('提现引导, 第4步, 完成'),
  ],
};
