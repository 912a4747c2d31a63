import type { SceneNode } from '../../engine';
import { IModel, IProcesser, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';

/** Requests more messages for the marquees. */
@protoType(proto.ReqScrollMsg.code)
export class INorvikScorllReq extends IProto {}

@protoRef(INorvikScorllReq)
export class INorvikScorllRes extends IProto {
  value!: proto.AckScrollMsg;
}

/** A marquee message about a player's withdrawal. */
export interface MarquessData {
  head: string;
  desc: string;
}

export abstract class IMarquessView extends IViewModel {
  /** Passes new messages to the marquee. */
  abstract set list(v: MarquessData[]);
  abstract get selfNode(): SceneNode;
  /** The node with the moving messages. The player's marquee setting shows or hides this node. */
  abstract get getBarrage(): SceneNode | undefined;
}

/** Controls all marquees. */
export abstract class IMarquessProcesser extends IProcesser<MarquessData[]> {
  abstract addMarquessData(data: MarquessData): void;
  abstract setActive(active: boolean): void;
  abstract openBarrage(): void;
  abstract closeBarrage(): void;
}

// Unused: a model for the marquee messages.

export abstract class IMarquessModel extends IModel {
  list?: MarquessData[];
}
