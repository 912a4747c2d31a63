import type { Point, Size } from '../engine';
import { reportFinishGuide, reportShowGuide } from './reports';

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

type Pair = readonly [number, number];

export const start = (desc: string, onStart?: () => void): GuideStep => ({
  desc,
  mainCommand: { cmd: GuideMainCommandEnum.START, onStart },
});

export const complete = (desc: string, onCompleat?: () => void): GuideStep => ({
  desc,
  mainCommand: { cmd: GuideMainCommandEnum.COMPLEAT, onCompleat },
});

export const finger = (target: string, [x, y]: Pair) => ({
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

/** Tells the operators how far players come. */
export const reported = (id: number) => ({
  onStepStart: () => reportShowGuide(id),
  onStepEnd: () => reportFinishGuide(id),
});
