/*
 * Checks the exact bytes of a framed platform request, and that the header is read anew on each
 * `Set`.
 */
import { expect, test } from 'vitest';
import { hex } from '../../tests/bytes';
import { NativeProto, objectMgr, ProtoType } from '../framework';
import { proto } from '../protocol';
import { GameCoding, INorvikHeader, INorvikHeaderSeter } from '.';

test('a platform request contains the complete header, including empty fields', () => {
  const { Set: stamp } = objectMgr.Single(INorvikHeaderSeter);
  const request = new proto.ReqGetUserInfo();
  stamp(request);
  const body = proto.ReqGetUserInfo.encode(request).finish();
  const frame = new GameCoding().Encode(new NativeProto(new ProtoType(proto.ReqGetUserInfo.code), body));
  // The length 0x1d is 29: tag, length byte and 27 header bytes (12 + 11 + 4). As a varint, -1
  // takes ten bytes.
  expect(hex(frame)).toBe(
    `00000000${'00020023'}${'0000001d'}00000000` + // frame header
      '0a1b' + // platform header, 27 bytes
      '0a0012001a0022002a003200' + // six empty strings
      '38ffffffffffffffffff01' + // uid -1
      '42027639', // "v9"
  );

  // Comes after the frame check because it changes the shared header.
  objectMgr.Single(INorvikHeader).user_id = '7';
  stamp(request);
  expect(request.header?.user_id).toEqual(new Uint8Array([0x37]));
});
