import type { Point, Size } from '../engine';
import { reportFinishGuide, reportShowGuide } from './reports';

/** Whether the player has to touch the target of a step. */
export enum CommandTypeEnum {
  /** Dims the screen and waits for a touch on the target. */
  CONSTRAINT = 'constraint',
  /** Does not dim the screen. A touch outside the target also completes the step. */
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

/** A step ends when its main command is done. */
export interface GuideMainCommand {
  cmd: GuideMainCommandEnum;
  cmdType?: CommandTypeEnum;
  /** Paths of the nodes that the player can touch to complete the step. */
  args?: readonly string[];
  /** Size of the hole in the mask. */
  outSize?: Size;
  onStart?(): void;
  onCompleat?(): void;
  /** Index of the step that follows a touch outside the target. */
  toStep?: number;
  onStepStart?(): void;
  onStepEnd?(): void;
}

/** A hint that is visible until the step ends. */
export interface GuideHelpCommand {
  cmd: GuideHelpCommandEnum;
  /** The text, or the paths of a node and an image, depending on `cmd`. */
  args: readonly string[];
  /** Offset of the hint from the node. */
  offsetPosition?: Point;
}

export interface GuideStep {
  /** Description for the log. */
  desc: string;
  mainCommand: GuideMainCommand;
  helpCommand?: readonly GuideHelpCommand[];
  /** Delay before the hints and the hole in the mask appear, in seconds. */
  delateTime?: number;
}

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

/** Creates a step that waits for a touch on the target or, if `toStep` is given, anywhere on the screen. */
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

/** Creates callbacks that report the start and the end of a step to the analytics service. */
export const reported = (id: number) => ({
  onStepStart: () => reportShowGuide(id),
  onStepEnd: () => reportFinishGuide(id),
});
