import type { SceneNode } from '../../engine';
import { IModel, IProcesser, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';

/** Asks for lines for the marquees. */
@protoType(proto.ReqScrollMsg.code)
export class INorvikScorllReq extends IProto {}

@protoRef(INorvikScorllReq)
export class INorvikScorllRes extends IProto {
  value!: proto.AckScrollMsg;
}

/** One line about the luck of another player. */
export interface MarquessData {
  head: string;
  desc: string;
}

export abstract class IMarquessView extends IViewModel {
  /** New lines, to show in its own time. */
  abstract set list(v: MarquessData[]);
  abstract get selfNode(): SceneNode;
  /** The part that moves; the barrage setting shows and hides it. */
  abstract get getBarrage(): SceneNode | undefined;
}

/** Hands the lines to every marquee. */
export abstract class IMarquessProcesser extends IProcesser<MarquessData[]> {
  abstract addMarquessData(data: MarquessData): void;
  abstract setActive(active: boolean): void;
  abstract openBarrage(): void;
  abstract closeBarrage(): void;
}

// Spare: the lines as a model of their own.

export abstract class IMarquessModel extends IModel {
  list?: MarquessData[];
}
