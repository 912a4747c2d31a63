/*
 * Keeps the identity of the player and the application in one shared `INorvikHeader`, and copies
 * it into platform requests. Serializers built with `encodesWithHeader` fetch the header through
 * `INorvikHeaderSeter` for the request being encoded, so they pick up values that were set after
 * the serializer was created.
 */
import type { Class } from '../engine';
import {
  AutoBind,
  encodes,
  type IProto,
  type ISerializable,
  objectMgr,
  type ProtobufClass,
} from '../framework';
import { proto } from '../protocol';
import { ToBytes } from './conversions';
import { INorvikHeader, INorvikHeaderSeter } from './interfaces';

@AutoBind(INorvikHeader)
export class NorvikHeader implements INorvikHeader {
  device_id = '';
  user_id = '';
  did = '';
  channel_name = '';
  version_name = '';
  token = '';
  uid = -1;
  server_version = 'v9';

  /**
   * Restores the initial values, so `uid` is -1 again, except that `server_version` becomes empty
   * instead of "v9".
   */
  Clear(): void {
    Object.assign(this, new NorvikHeader(), { server_version: '' });
  }
}

@AutoBind(INorvikHeaderSeter)
export class NorvikHeaderSetter implements INorvikHeaderSeter {
  Set(request: { header?: proto.NorvikHeader }): void {
    const header = objectMgr.Single(INorvikHeader);
    // Assigns empty fields too, so that the encoder writes them with length 0 instead of omitting
    // them.
    request.header = Object.assign(new proto.NorvikHeader(), {
      device_id: ToBytes(header.device_id),
      user_id: ToBytes(header.user_id),
      did: ToBytes(header.did),
      channel_name: ToBytes(header.channel_name),
      version_name: ToBytes(header.version_name),
      token: ToBytes(header.token),
      uid: header.uid,
      server_version: ToBytes(header.server_version),
    });
  }
}

/** Like `encodes`, but also adds the header that every request to the platform needs. */
export function encodesWithHeader<T extends IProto, M extends { header?: proto.NorvikHeader }>(
  type: Class<T>,
  message: ProtobufClass<M>,
  fill: (message: M, data: NoInfer<T>) => void = () => {},
): new () => ISerializable<T> {
  // The header is set first, so `fill` already finds it in the message.
  return encodes(type, message, (request, data) => {
    objectMgr.Single(INorvikHeaderSeter).Set(request);
    fill(request, data);
  });
}
