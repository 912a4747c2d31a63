import type { SceneNode } from '../../engine';
import { IModel, IProcesser, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';

/** Requests lines for the marquees. */
@protoType(proto.ReqScrollMsg.code)
export class INorvikScorllReq extends IProto {}

@protoRef(INorvikScorllReq)
export class INorvikScorllRes extends IProto {
  value!: proto.AckScrollMsg;
}

/** A line of news about another player's winnings. */
export interface MarquessData {
  head: string;
  desc: string;
}

export abstract class IMarquessView extends IViewModel {
  /** Adds new lines, which the marquee shows one after the other. */
  abstract set list(v: MarquessData[]);
  abstract get selfNode(): SceneNode;
  /** The moving part, which the barrage setting shows and hides. */
  abstract get getBarrage(): SceneNode | undefined;
}

/** Passes lines to every marquee. */
export abstract class IMarquessProcesser extends IProcesser<MarquessData[]> {
  abstract addMarquessData(data: MarquessData): void;
  abstract setActive(active: boolean): void;
  abstract openBarrage(): void;
  abstract closeBarrage(): void;
}

// Spare: a model for the lines.

export abstract class IMarquessModel extends IModel {
  list?: MarquessData[];
}
