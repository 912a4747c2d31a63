import { log, type SceneNode } from '../engine';
import type { StepGuide } from './runner';
import { CommandTypeEnum, type GuideHelpCommand, type GuideStep } from './steps';

type MainCommand = (runner: StepGuide, step: GuideStep, done: () => void) => void;
type HelpCommand = (runner: StepGuide, help: GuideHelpCommand, done: () => void, step: GuideStep) => void;

/**
 * Minimum delay before the guide continues, in seconds. It gives a touched button time to handle its click.
 */
const NEXT_TICK = 0.001;

/** Implements the commands of guide steps. Each method is named after its command. */
export class GuideCommand {
  /** Completes the step that is waiting for a touch. */
  private static touchCB?: () => void;

  static forceCompletionTouchCB(): void {
    GuideCommand.touchCB?.();
  }

  static startGuide: MainCommand = (runner, { mainCommand }, done) => {
    runner.startGuide();
    runner.later(NEXT_TICK, () => {
      mainCommand.onStart?.();
      done();
    });
  };

  static compleatGuide: MainCommand = (runner, { mainCommand }, done) => {
    runner.compleatGuide();
    runner.later(NEXT_TICK, () => {
      mainCommand.onCompleat?.();
      done();
    });
  };

  static locator: MainCommand = (runner, step, done) => {
    const { args, cmdType, toStep } = step.mainCommand;
    const mask = runner.hollowOutCom;
    const targets: SceneNode[] = [];
    GuideCommand.touchCB = done;
    runner.whenStepEnds(() => {
      GuideCommand.touchCB = undefined;
      mask.blackHole.removeTouchEndCB();
    });
    runner.find(step, node => {
      log('引导类型:', cmdType, '节点名称:', node.name, '节点:', node);
      targets.push(node);
      if (cmdType) runner.whenStepEnds(node.on('up', done, true));
      if (cmdType !== CommandTypeEnum.NO_CONSTRAINT) return;
      mask.setTransparentTouchEndOnceCB(() => {
        if (toStep === undefined) {
          console.error('确定弱引导, 不需要跳过? 如果需要请设置toStep');
          return;
        }
        runner.setStep(toStep);
        done();
      });
    });
    // If no target is visible, end the step, because the mask would block all touches.
    const watch = runner.every(0, () => {
      if (targets.some(node => node.shown)) return;
      console.warn('引导节点未显示:', args);
      done();
    });
    runner.whenStepEnds(() => watch.stop());
  };

  static finger: HelpCommand = (runner, help, done, { delateTime = 0 }) => {
    if (help.args.length > 0) runner.later(delateTime, () => runner.fingerToNode(help, done));
  };

  static text: HelpCommand = (runner, { args: [text] }, done, { delateTime = 0 }) => {
    if (text === undefined) return;
    runner.later(delateTime, () => {
      runner.showText(text);
      done();
    });
  };

  static showSprite: HelpCommand = (runner, help, done, { delateTime = 0 }) => {
    if (help.args.length > 0) runner.later(delateTime, () => runner.showSprite(help, done));
  };
}
