import { ToStr } from '../connection';
import { autoJoin, decodes, type IProtoDealer } from '../framework';
import { proto } from '../protocol';
import { IKick } from './interfaces';

/** Writes the reason for a forced logout to the log. The client does nothing else. */
export const KickDeserializabler = decodes(
  IKick,
  proto.NotKick,
  ({ reason }) => void console.warn('forced logout:', ToStr(reason)),
);

@autoJoin(IKick)
export class KickDealer implements IProtoDealer<IKick> {
  Deal(): void {}
}
