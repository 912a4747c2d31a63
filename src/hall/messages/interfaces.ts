import { Access, CODE } from '../../connection/interfaces';
import { IProto, protoType } from '../../framework';

/** Asks for lines for the marquees. */
@protoType(CODE(Access, 0x2b))
export class INorvikScorllReq extends IProto {}
