/*
 * Builds the steps that point at the start button and wait for a touch on it. `startGameGuide`
 * takes the hint picture as a parameter, and the controller plays the `guideStartGame` variant.
 */
import { log } from '../engine';
import { reportFinishGuide, reportShowGuide } from './reports';
import { complete, finger, GuideHelpCommandEnum, type GuideSteps, point, start } from './steps';

/**
 * The controller also uses this path to detect that the player is back home.
 */
export const homePanel = 'GameCanvas_used/View/Home/View';
export const startButton = `${homePanel}/StartGame/StartBtn`;

/** Guides the player to the start button. */
export const startGameGuide = (picture: string): GuideSteps => ({
  steps: [
    start('开始游戏引导,第0步,启动'),
    {
      ...point('开始游戏引导,第1步,点击开始游戏', startButton, [668, 170], [180, 0], {
        // Both reports need the same id to form a pair.
        onStepStart: () => reportShowGuide(2),
        onStepEnd: () => {
          reportFinishGuide(2);
          log('点击开始游戏按钮');
        },
      }),
      helpCommand: [
        finger(startButton, [180, 0]),
        {
          cmd: GuideHelpCommandEnum.SHOW_SPRITE,
          args: [startButton, picture],
          offsetPosition: { x: 250, y: 200 },
        },
      ],
      delateTime: 2,
    },
    complete('开始游戏引导,第2步,结束'),
  ],
});

export const guideStartGame = startGameGuide('guide/spriteFrame/startGameTips_0');
