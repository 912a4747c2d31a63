/** Encodes a message body in the protobuf wire format. */
export class Writer {
  private buffer = new Uint8Array(64);
  private length = 0;

  finish(): Uint8Array<ArrayBuffer> {
    return this.buffer.slice(0, this.length);
  }

  /** Writes an integer as a protobuf varint, with seven bits per byte. Negative numbers take ten bytes. */
  varint(value: number): void {
    const whole = Math.trunc(value);
    let low = whole >>> 0;
    let high = Math.floor(whole / 2 ** 32) >>> 0;
    this.reserve(10);
    while (high > 0 || low > 127) {
      this.buffer[this.length++] = (low & 127) | 128;
      low = ((low >>> 7) | (high << 25)) >>> 0;
      high >>>= 7;
    }
    this.buffer[this.length++] = low;
  }

  double(value: number): void {
    this.reserve(8);
    new DataView(this.buffer.buffer).setFloat64(this.length, value, true);
    this.length += 8;
  }

  /** Writes the number of bytes, followed by the bytes. */
  bytes(value: Uint8Array): void {
    this.varint(value.length);
    this.reserve(value.length);
    this.buffer.set(value, this.length);
    this.length += value.length;
  }

  private reserve(size: number): void {
    const needed = this.length + size;
    if (needed <= this.buffer.length) return;
    const larger = new Uint8Array(Math.max(needed, this.buffer.length * 2));
    larger.set(this.buffer);
    this.buffer = larger;
  }
}

/** Decodes a message body. Throws if the body ends in the middle of a value. */
export class Reader {
  private at = 0;

  constructor(private readonly body: Uint8Array) {}

  get ended(): boolean {
    return this.at === this.body.length;
  }

  /** Reads a 64-bit integer. Integers beyond 53 bits are rounded, because a double cannot store them. */
  varint(): number {
    let low = 0;
    let high = 0;
    for (let shift = 0; shift < 70; shift += 7) {
      if (this.ended) break;
      const byte = this.body[this.at++]!;
      const bits = byte & 127;
      if (shift < 32) low |= bits << shift;
      if (shift >= 28) high |= shift < 32 ? bits >> 4 : bits << (shift - 32);
      if (byte < 128) return high * 2 ** 32 + (low >>> 0);
    }
    throw new RangeError(`message body: the number that ends at byte ${this.at} is incomplete or too long`);
  }

  double(): number {
    const { buffer, byteOffset } = this.take(8);
    return new DataView(buffer, byteOffset).getFloat64(0, true);
  }

  bytes(): Uint8Array {
    return this.take(this.varint());
  }

  skip(wire: number): void {
    if (wire === 0) this.varint();
    else if (wire === 1) this.take(8);
    else if (wire === 2) this.bytes();
    else if (wire === 5) this.take(4);
    else throw new RangeError(`message body: unknown wire type ${wire} before byte ${this.at}`);
  }

  private take(size: number): Uint8Array {
    const end = this.at + size;
    if (size < 0 || end > this.body.length)
      throw new RangeError(
        `message body: cannot read ${size} bytes at byte ${this.at} of ${this.body.length}`,
      );
    const bytes = this.body.subarray(this.at, end);
    this.at = end;
    return bytes;
  }
}
