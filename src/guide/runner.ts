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

/** Plays one guide at a time, on a layer above hall and table. */
export class StepGuide extends Component {
  hollowOutCom!: HollowOut;
  finger?: SceneNode;
  /** In units per second. */
  fingerMoveSpeed = 800;
  text?: Label;
  spriteTipNode!: SceneNode;

  private _task?: GuideSteps;
  private _stepIndex = 0;
  /** `_stepIndex` already names the step that follows. */
  private _setpIndexState = false;
  /** What ends with the running step. */
  private ends: (() => void)[] = [];
  /** Each puts something that points at a target in its place; done for a screen of this height. */
  private places: (() => void)[] = [];
  private height = 0;

  init(): void {
    if (!this.finger) log('未挂载手指节点引用');
    if (!this.text) log('未挂载文本节点引用');
    this.resetHelpNodeState();
    this.compleatGuide();
  }

  /** A player who turns or unfolds his phone must still find the way on. */
  update(): void {
    const { height } = this.node;
    if (height === this.height) return;
    this.height = height;
    for (const place of this.places) place();
  }

  onDestroy(): void {
    this.dropStep();
  }

  // steps

  /** Takes the place of a guide that still runs. */
  setTask(task: GuideSteps): void {
    this.dropStep();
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

  /** Chooses the step that follows the running one. */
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
    this.dropStep();
    mainCommand.onStepEnd?.();
    this.resetHelpNodeState();
    if (this._setpIndexState) this._setpIndexState = false;
    else if (this._task?.steps[this._stepIndex + 1]) this._stepIndex++;
    else return;
    this.run();
  }

  private dropStep(): void {
    for (const end of this.ends.splice(0)) end();
    this.places = [];
  }

  // for commands

  /** `end` takes back what the running step has set up. */
  whenStepEnds(end: () => void): void {
    this.ends.push(end);
  }

  /** Calls `fn` after some seconds, unless the step has ended by then. */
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
  }

  resetHelpNodeState(): void {
    this.spriteTipNode.active = false;
    if (this.finger) this.finger.active = false;
    this.showText('');
  }

  /** Opens the hole over the targets of a step; `found` is called for each of them. */
  find({ mainCommand, delateTime = 0 }: GuideStep, found: (node: SceneNode) => void): void {
    const mask = this.hollowOutCom;
    this.whenStepEnds(() => mask.cancelFocus());
    this.places.push(() => mask.focusAgain());
    for (const path of mainCommand.args ?? []) {
      const node = stage.find(path);
      if (!node) {
        console.error('引导节点路径配置错误:', path);
        continue;
      }
      mask.focusToNode(node, mainCommand.outSize, delateTime);
      // A window has darkened the screen already, and shines itself.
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
    const [from, to] = [finger.worldPosition, placeBeside(target, command)];
    const seconds = Math.hypot(to.x - from.x, to.y - from.y) / this.fingerMoveSpeed;
    animate(finger)
      .to({ worldPosition: to }, seconds)
      .call(() => arrived(target))
      .start();
    this.whenStepEnds(() => stopAnimations(finger));
    this.places.push(() => {
      stopAnimations(finger);
      finger.worldPosition = placeBeside(target, command);
    });
  }

  showText(text: string): void {
    if (this.text) this.text.text = text;
  }

  /** A picture that already shows stays, and only moves. */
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
    const place = () => {
      tip.worldPosition = placeBeside(target, command);
    };
    place();
    this.places.push(place);
    shown?.(target);
  }

  private anchorOf(command: GuideHelpCommand): SceneNode | undefined {
    const node = stage.find(command.args[0] ?? '');
    if (!node) console.error('引导节点路径配置错误:', command);
    return node;
  }
}

function placeBeside(
  { worldPosition }: SceneNode,
  { offsetPosition = { x: 0, y: 0 } }: GuideHelpCommand,
): Point {
  return { x: worldPosition.x + offsetPosition.x, y: worldPosition.y + offsetPosition.y };
}
