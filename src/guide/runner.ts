import {
  animate,
  Component,
  clock,
  type Label,
  log,
  type Picture,
  type Point,
  type SceneNode,
  Sprite,
  stage,
  stopAnimations,
} from '../engine';
import { IResLoader, objectMgr } from '../framework';
import { APopupView } from '../toolkit';
import { GuideCommand } from './commands';
import type { HollowOut } from './mask';
import type { GuideHelpCommand, GuideStep, GuideSteps } from './steps';

/** Shows the guide on top of the hall and the table. */
export class StepGuide extends Component {
  hollowOutCom!: HollowOut;
  finger?: SceneNode;
  /** Speed of the pointing finger, in units per second. */
  fingerMoveSpeed = 800;
  text?: Label;
  spriteTipNode!: SceneNode;

  private _task?: GuideSteps;
  private _stepIndex = 0;
  /** Whether `setStep` has already chosen the next step. */
  private _setpIndexState = false;
  /** Callbacks that run when the current step ends. */
  private cleanups: (() => void)[] = [];
  /** Callbacks that run when the screen height changes. */
  private realign: (() => void)[] = [];
  private height = 0;

  init(): void {
    if (!this.finger) log('未挂载手指节点引用');
    if (!this.text) log('未挂载文本节点引用');
    this.resetHelpNodeState();
    this.compleatGuide();
  }

  /** Realigns the guide when the screen height changes. */
  update(): void {
    const { height } = this.node;
    if (height === this.height) return;
    this.height = height;
    for (const align of this.realign) align();
  }

  onDestroy(): void {
    this.cleanUpStep();
  }

  // steps

  /** Replaces the current task. Call `run` to start the new one. */
  setTask(task: GuideSteps): void {
    this.cleanUpStep();
    this._task = task;
    this._stepIndex = 0;
  }

  getTask(): GuideSteps | undefined {
    return this._task;
  }

  run(): void {
    const step = this._task?.steps[this._stepIndex];
    if (!step) return;
    const { desc, mainCommand, helpCommand = [] } = step;
    const { cmd } = mainCommand;
    log('setp 数据 ==>', step);
    log('节点是否激活', this.node.active);
    mainCommand.onStepStart?.();
    GuideCommand[cmd](this, step, () => {
      log(`main步骤【${desc}】main指令: ${cmd} 执行完毕`);
      this.endStep(step);
    });
    for (const help of helpCommand) {
      GuideCommand[help.cmd](this, help, () => log(`辅助步骤【${desc}】指令: ${help.cmd} 执行完毕`), step);
    }
  }

  /** Chooses the step to run after the current one. */
  setStep(index: number): void {
    if (!this._task?.steps[index]) {
      console.error('设置到指定步数错误', index);
      return;
    }
    this._stepIndex = index;
    log('设置stepIndex==>', index);
    this._setpIndexState = true;
  }

  private endStep({ mainCommand }: GuideStep): void {
    this.cleanUpStep();
    mainCommand.onStepEnd?.();
    this.resetHelpNodeState();
    if (this._setpIndexState) this._setpIndexState = false;
    else if (this._task?.steps[this._stepIndex + 1]) this._stepIndex++;
    else return;
    this.run();
  }

  private cleanUpStep(): void {
    for (const cleanUp of this.cleanups.splice(0)) cleanUp();
    this.realign = [];
  }

  // used by the commands

  /** Registers a callback that undoes what the current step has set up. */
  whenStepEnds(cleanUp: () => void): void {
    this.cleanups.push(cleanUp);
  }

  /** Calls `fn` after a delay, unless the step has ended by then. */
  later(seconds: number, fn: () => void): void {
    const timer = clock.after(seconds, fn);
    this.whenStepEnds(() => timer.stop());
  }

  startGuide(): void {
    this.height = this.node.height;
    this.node.active = true;
  }

  compleatGuide(): void {
    this.node.active = false;
    // The next guide appears one frame before it finds its target. Until then, its mask must not be visible.
    this.hollowOutCom.updateToTransparent();
  }

  resetHelpNodeState(): void {
    this.spriteTipNode.active = false;
    if (this.finger) this.finger.active = false;
    this.showText('');
  }

  /** Calls `found` for each target of a step, and cuts a hole in the mask at the last one. */
  find({ mainCommand, delateTime = 0 }: GuideStep, found: (node: SceneNode) => void): void {
    const mask = this.hollowOutCom;
    this.whenStepEnds(() => mask.cancelFocus());
    this.realign.push(() => mask.focusAgain());
    for (const path of mainCommand.args ?? []) {
      const node = stage.find(path);
      if (!node) {
        console.error('引导节点路径配置错误:', path);
        continue;
      }
      mask.focusToNode(node, mainCommand.outSize, delateTime);
      // A target in a window needs no dark mask, because the window has already darkened the screen.
      if (node.closest(APopupView)) mask.updateToTransparent();
      else mask.updateToBlackColor();
      found(node);
    }
  }

  fingerToNode(command: GuideHelpCommand, arrived: (node: SceneNode) => void): void {
    const { finger } = this;
    const target = this.anchorOf(command);
    if (!target) return;
    log('手指移动到指定节点', target.name);
    if (!finger) {
      arrived(target);
      return;
    }
    finger.active = true;
    const [from, to] = [finger.worldPosition, positionBeside(target, command)];
    const seconds = Math.hypot(to.x - from.x, to.y - from.y) / this.fingerMoveSpeed;
    animate(finger)
      .to({ worldPosition: to }, seconds)
      .call(() => arrived(target))
      .start();
    this.whenStepEnds(() => stopAnimations(finger));
    this.realign.push(() => {
      stopAnimations(finger);
      finger.worldPosition = positionBeside(target, command);
    });
  }

  showText(text: string): void {
    if (this.text) this.text.text = text;
  }

  /** Shows an image beside a node. An image that is already visible is moved, but not replaced. */
  showSprite(command: GuideHelpCommand, shown?: (node: SceneNode) => void): void {
    const tip = this.spriteTipNode;
    const target = this.anchorOf(command);
    if (!target) return;
    const [, path] = command.args;
    if (!tip.active && path) {
      objectMgr.Single(IResLoader).Load<Picture>(
        `${path}/spriteFrame`,
        picture => {
          const sprite = tip.find('Sprite')?.get(Sprite);
          if (sprite) sprite.picture = picture;
        },
        error => console.error(`路径错误:${path}`, error),
      );
    }
    tip.active = true;
    const align = () => {
      tip.worldPosition = positionBeside(target, command);
    };
    align();
    this.realign.push(align);
    shown?.(target);
  }

  private anchorOf(command: GuideHelpCommand): SceneNode | undefined {
    const node = stage.find(command.args[0] ?? '');
    if (!node) console.error('引导节点路径配置错误:', command);
    return node;
  }
}

function positionBeside(
  { worldPosition }: SceneNode,
  { offsetPosition = { x: 0, y: 0 } }: GuideHelpCommand,
): Point {
  return { x: worldPosition.x + offsetPosition.x, y: worldPosition.y + offsetPosition.y };
}
