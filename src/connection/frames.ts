import { type ICoding, NativeProto, ProtoType } from '../framework';

/**
 * Encodes and decodes frames. A frame consists of a header and the message body. The header contains four
 * big-endian 32-bit integers: 0, the message code, the length of the body, and 0.
 */
export class GameCoding implements ICoding {
  Encode({ type, data = new Uint8Array() }: NativeProto): Uint8Array<ArrayBuffer> {
    const frame = new Uint8Array(16 + data.length);
    const header = new DataView(frame.buffer);
    header.setInt32(4, type.value);
    header.setInt32(8, data.length);
    frame.set(data, 16);
    return frame;
  }

  Decode(data: Uint8Array): NativeProto {
    if (data.length < 8)
      throw new Error(`a frame of ${data.length} bytes is too short to contain a message code`);
    const code = new DataView(data.buffer, data.byteOffset).getInt32(4);
    return new NativeProto(new ProtoType(code), data.slice(16));
  }
}
