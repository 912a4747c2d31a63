/*
 * Describes the guides as lists of steps, from the first red packet to the withdrawal page. Small
 * builders fill in the commands: `start` and `complete` frame each list, and `point` makes the
 * steps that wait for a touch. The lists only hold data and callbacks. Effects such as opening a
 * window or switching videos off happen when a runner reaches the step, so a change made in one
 * step often has to be undone in a later one.
 */
import { clock, log } from '../engine';
import { objectMgr } from '../framework';
import { GuideRedPacketPopUp } from '../hall/rewards/interfaces';
import { IRewardAd } from '../host';
import { IPopUpBus } from '../toolkit';
import { IGuideModel } from './interfaces';
import { reportFinishGuide, reportShowGuide } from './reports';
import {
  CommandTypeEnum,
  GuideHelpCommandEnum,
  type GuideMainCommand,
  GuideMainCommandEnum,
  type GuideStep,
  type GuideSteps,
} from './steps';

export const homePanel = 'GameCanvas_used/View/Home/View';
export const startButton = `${homePanel}/StartGame/StartBtn`;
/** Calls two points. */
export const callButton =
  'GameCanvas_used/View/Game/Table/SelfTokenView/UserOperationView/View/UserOperation/MasterOperations/View/MasterOperation-002';
/**
 * Shared prefix of the withdrawal and close buttons.
 */
const withdrawalPage = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim';

type Pair = readonly [number, number];

/**
 * `onStart` runs before the next step begins, so it can prepare what that step points at.
 */
export const start = (desc: string, onStart?: () => void): GuideStep => ({
  desc,
  mainCommand: { cmd: GuideMainCommandEnum.START, onStart },
});

export const complete = (desc: string, onCompleat?: () => void): GuideStep => ({
  desc,
  mainCommand: { cmd: GuideMainCommandEnum.COMPLEAT, onCompleat },
});

/**
 * The pair becomes the offset from the target: [200, -10] gives x 200 and y -10.
 */
const finger = (target: string, [x, y]: Pair) => ({
  cmd: GuideHelpCommandEnum.FINGER,
  args: [target],
  offsetPosition: { x, y },
});

/** Waits for a touch on the target. Where one beside it leads on too, the screen is not dimmed. */
export const point = (
  desc: string,
  target: string,
  [width, height]: Pair,
  offset: Pair,
  more: Partial<GuideMainCommand> = {},
): GuideStep => ({
  desc,
  mainCommand: {
    cmd: GuideMainCommandEnum.LOCATOR,
    cmdType: more.toStep === undefined ? CommandTypeEnum.CONSTRAINT : CommandTypeEnum.NO_CONSTRAINT,
    args: [target],
    outSize: { width, height },
    ...more,
  },
  helpCommand: [finger(target, offset)],
});

/**
 * Spread into the main command of a step, so that showing and finishing are reported under one id.
 */
const reported = (id: number) => ({
  onStepStart: () => reportShowGuide(id),
  onStepEnd: () => reportFinishGuide(id),
});

/** The first money. It comes without a video, and without the window for rewards: it has its own. */
export const guideConfig1: GuideSteps = {
  steps: [
    start('新人红包66元引导,第0步,启动', () => {
      log('新手引导配置1,开始');
      // Must happen in the start step, because the next step ends at once if its button is not
      // shown.
      objectMgr.Single(IPopUpBus).SetActiveImmediately(GuideRedPacketPopUp, true);
      objectMgr.Single(IRewardAd).isUseAd = false;
      // Stays off after this guide ends. `guideConfig4` turns it on again.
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
      objectMgr.Single(IRewardAd).isUseAd = true;
    }),
  ],
};

/**
 * The `helpCommand` here replaces the one from `point`, so the finger is listed again beside the
 * picture. Both wait for the 2 seconds of `delateTime`.
 */
export const toTheTable = (picture: string): GuideSteps => ({
  steps: [
    start('开始游戏引导,第0步,启动'),
    {
      ...point('开始游戏引导,第1步,点击开始游戏', startButton, [668, 170], [180, 0], {
        // Written out instead of using `reported(2)`, because the end of the step also writes to
        // the log.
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

/** The first round. */
export const guideStartGame = toTheTable('guide/spriteFrame/startGameTips_0');
/** The first bid. From now on rewards have their window. */
export const guideConfig4: GuideSteps = {
  steps: [
    start('', () => {
      // Does not hold up the guide: the start step completes while this timer is still running.
      clock.after(1, () => {
        objectMgr.Single(IGuideModel).isShowGainView = true;
      });
    }),
    { ...point('叫2分', `${callButton}/Button`, [257, 92], [100, 0], reported(3)), delateTime: 2 },
    complete('新手引导第一阶, 第2步,完成了', () => log('牌桌内,结束')),
  ],
};

/** The first look at the withdrawal page: how to withdraw, and the way out. */
export const guideConfig5: GuideSteps = {
  steps: [
    start('提现引导, 第0步, 启动', () => log('新手引导配置2,开始')),
    point(
      '提现引导, 第2步, 点击提现',
      `${withdrawalPage}/Node/ExtractViewNew/extractScrollView/view/content/ExtractButton`,
      [802, 162],
      [200, -10],
      { toStep: 3, ...reported(7) },
    ),
    point('提现引导, 第2步, 点击关闭', `${withdrawalPage}/CloseBtn`, [200, 175], [80, -40], { toStep: 3 }),
    complete('提现引导, 第4步, 完成'),
  ],
};
