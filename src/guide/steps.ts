import type { Point, Size } from '../engine';

/** How a step points at its target. */
export enum CommandTypeEnum {
  /** In a dimmed screen: only a touch on the target leads on. */
  CONSTRAINT = 'constraint',
  /** The screen stays as it is, and a touch beside the target leads on too. */
  NO_CONSTRAINT = 'no_constraint',
}

export enum GuideMainCommandEnum {
  /** Waits for a touch on a node. */
  LOCATOR = 'locator',
  START = 'startGuide',
  COMPLEAT = 'compleatGuide',
}

export enum GuideHelpCommandEnum {
  FINGER = 'finger',
  TEXT = 'text',
  SHOW_SPRITE = 'showSprite',
}

/** Its end is the end of the step. */
export interface GuideMainCommand {
  cmd: GuideMainCommandEnum;
  cmdType?: CommandTypeEnum;
  /** Paths of the targets. */
  args?: readonly string[];
  /** Of the hole over the target. */
  outSize?: Size;
  onStart?(): void;
  onCompleat?(): void;
  /** Where a touch beside the target leads. */
  toStep?: number;
  onStepStart?(): void;
  onStepEnd?(): void;
}

/** Stays until the step ends. */
export interface GuideHelpCommand {
  cmd: GuideHelpCommandEnum;
  /** The path of a node, and that of a picture; or a text. */
  args: readonly string[];
  /** From the node. */
  offsetPosition?: Point;
}

export interface GuideStep {
  /** For the log. */
  desc: string;
  mainCommand: GuideMainCommand;
  helpCommand?: readonly GuideHelpCommand[];
  /** Seconds until the hole opens and the help comes. */
  delateTime?: number;
}

/** What a guide shows, one step after the other. */
export interface GuideSteps {
  steps: readonly GuideStep[];
}
