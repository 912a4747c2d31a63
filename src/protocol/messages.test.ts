/*
 * Checks the binary form of messages against hand-written hex, in both directions, so that a
 * changed field number or type shows up as a difference in bytes. `roundTrip` builds the check for
 * one message, and the table of tests runs it on values that include zeros, empty strings and
 * negative numbers. Further tests cover the codes of requests and replies, what unset fields
 * return, and how decoding treats unknown or malformed input.
 */
import { describe, expect, test } from 'vitest';
import { hex } from '../../tests/bytes';
import { google, proto } from '.';

const utf8 = (text: string) => new TextEncoder().encode(text);
/**
 * The hex parser of `Buffer` stops at the first character that is not a hex digit, so spaces are
 * removed first. The copy is a plain `Uint8Array`, and so are the views that decoding cuts from
 * it.
 */
const unhex = (text: string) => new Uint8Array(Buffer.from(text.replaceAll(' ', ''), 'hex'));

/**
 * As a varint, -1 takes ten bytes: nine carry 63 set bits, and the last carries the 64th.
 */
const minus1 = 'ff ff ff ff ff ff ff ff ff 01';
/**
 * These are 27 bytes: six empty strings of two bytes, eleven for `uid` and four for
 * `server_version`. Hence the length 1b where this header is nested.
 */
const emptyHeader = `0a00 1200 1a00 2200 2a00 3200 38${minus1} 42027639`;
const header = {
  device_id: utf8(''),
  user_id: utf8(''),
  did: utf8(''),
  channel_name: utf8(''),
  version_name: utf8(''),
  token: utf8(''),
  uid: -1,
  server_version: utf8('v9'),
};
/**
 * The field numbers differ between messages: `cpm` has the tag 19 (3 * 8 + 1) in ReqGetAdAward,
 * but 21 (4 * 8 + 1) in ReqAuxiliaryReward.
 */
const video = { cpm: 0, ad_id: utf8(''), ad_source: utf8(''), ad_close: utf8(''), is_app: utf8('') };
const stamp = { tableId: utf8('t1'), tableMapId: 7, seatNo: 2, userId: 77 };
const stamped = '0a027431 1007 2002 284d';

/** Checks that `values` are encoded as `bytes`, and that decoding `bytes` returns `values`. */
const roundTrip =
  <V extends object>(type: Codec<V>, values: V, bytes: string) =>
  () => {
    const body = unhex(bytes);
    expect(hex(type.encode(values).finish())).toBe(hex(body));
    // The spread copies just the fields that were decoded, not the empty values on the prototype.
    expect({ ...type.decode(body) }).toEqual(values);
  };
interface Codec<V> {
  encode(values: V): { finish(): Uint8Array };
  decode(body: Uint8Array): object;
}

describe('messages', () => {
  // A tag is the field number times 8 plus the wire type, itself a varint: a8 06 is 40 + 6 * 128 =
  // 808, so field 101 with wire type 0. Fields are encoded in the order of the message's
  // definition, so the order of keys in a row does not matter.
  test.each([
    ['Heartbeat', roundTrip(proto.Heartbeat, { times: 1 }, '0801')],
    ['a message without values', roundTrip(proto.AckAutoLogin, {}, '')],
    ['NorvikHeader', roundTrip(proto.NorvikHeader, header, emptyHeader)],
    ['a message with only a header', roundTrip(proto.ReqLogOff, { header }, `0a1b ${emptyHeader}`)],
    ['an empty nested message', roundTrip(proto.ReqLogOff, { header: {} }, '0a00')],
    [
      'integers of more than 32 bits',
      roundTrip(
        proto.NotCurrencyChange,
        { userId: 2 ** 53, changeValue: -(2 ** 32) - 1 },
        '08808080808080801018ffffffffefffffffff01',
      ),
    ],
    [
      'floating-point numbers',
      roundTrip(proto.UserBill, { changeChips: -250, chips: 0.5 }, '290000000000406fc0 31000000000000e03f'),
    ],
    [
      'ReqGetAdAward',
      roundTrip(
        proto.ReqGetAdAward,
        { ad_type: utf8('a'), ...video, dev_token: utf8('d') },
        '120161 190000000000000000 2200 2a00 3200 3a00 4a0164',
      ),
    ],
    [
      'ReqReceiveTask',
      roundTrip(
        proto.ReqReceiveTask,
        { ...video, ad_type: utf8('a'), dev_token: utf8('') },
        '190000000000000000 2200 2a00 3200 3a00 420161 5200',
      ),
    ],
    [
      'ReqAuxiliaryReward',
      roundTrip(
        proto.ReqAuxiliaryReward,
        {
          auxiliary_type: proto.AuxiliaryType.Turntable,
          auxiliary_sub_id: utf8('3'),
          ...video,
          ad_type: utf8('a'),
          black_box: utf8(''),
          dev_token: utf8(''),
        },
        '1004 1a0133 210000000000000000 2a00 3200 3a00 4200 4a0161 5a00 6200',
      ),
    ],
    ['a bid of 0', roundTrip(proto.ReqCallScore, { ...stamp, callScore: 0 }, `${stamped} 3000`)],
    ['a pass', roundTrip(proto.ReqDiscard, { ...stamp, cardType: 0 }, `${stamped} 3000`)],
    [
      'a play of two cards',
      roundTrip(
        proto.ReqDiscard,
        { ...stamp, cardType: 2, discards: [0x13, 0x23] },
        `${stamped} 3002 3a021323`,
      ),
    ],
    [
      'ReqEnterTable',
      roundTrip(
        proto.ReqEnterTable,
        { userId: 77, tableId: utf8('t1'), tableMapId: 7, goldCoin: 1000000, seatNo: 0, guide_flag: true },
        '084d 12027431 1807 20c0843d 2800 3001',
      ),
    ],
    [
      'ReqEnterRoom',
      roundTrip(
        proto.ReqEnterRoom,
        { userId: 77, roomId: 1, mapId: 0, tableId: utf8('') },
        '084d 1001 1800 2200',
      ),
    ],
    [
      'NotDiscard',
      roundTrip(
        proto.NotDiscard,
        { nextSeat: -1, countdown: 20, cardCount: [17, 20, 0], leftCard: { point: [3] } },
        `40${minus1} 4814 6203111400 6a03 0a0103`,
      ),
    ],
    [
      'NotConfirmKing',
      roundTrip(
        proto.NotConfirmKing,
        {
          baseScore: 2,
          nextSeat: 1,
          countdown: 20,
          dealseat: 1,
          bottomCard: [0x5e],
          cardCount: [17],
          leftCard: {},
        },
        '1802 3801 4014 4801 52015e 5a0111 6200',
      ),
    ],
    [
      'high field numbers',
      roundTrip(
        proto.ReqEnterTableExt,
        { userId: 1, userName: utf8('ab'), controlRate: 5 },
        'a80601 b206026162 f80605',
      ),
    ],
    ['Player', roundTrip(proto.Player, { endChips: 1 }, '800101')],
    ['a packed list of 64-bit integers', roundTrip(proto.Room, { limit: [1, 300] }, '420301ac02')],
    [
      'a list of messages',
      roundTrip(proto.AckRoomStatus, { status: [{ id: 7, playerCount: 3 }, {}] }, '120408071003 1200'),
    ],
    ['Any', roundTrip(google.protobuf.Any, { type_url: '牌', value: utf8('x') }, '0a03e7898c 120178')],
  ])('%s can be encoded and decoded', (_, check) => check());

  test('only a request and its reply have the same code', () => {
    const codes = new Map<string, number>();
    // Exports without a code are left out.
    for (const [name, type] of Object.entries(proto)) if ('code' in type) codes.set(name, type.code);
    const requests = [...codes.keys()].filter(name => !name.startsWith('Ack'));
    expect(new Set(requests.map(name => codes.get(name))).size).toBe(requests.length);
    const replies = [...codes.keys()].filter(name => name.startsWith('Ack'));
    // This also catches a reply without a request, as its lookup returns undefined.
    expect(replies.filter(name => codes.get(name) !== codes.get(name.replace('Ack', 'Req')))).toEqual([]);
  });

  test('unset fields return an empty value', () => {
    const empty = proto.AckEnterTable.decode(new Uint8Array());
    expect([empty.userId, empty.tableId.length, empty.table]).toEqual([0, 0, undefined]);
    expect(new proto.NotDealCard().cards).toEqual([]);
    expect(Object.keys(empty)).toEqual([]);
    // The body sets fields 3 and 4 to 0. `seatNo` becomes a property of its own despite the 0, and
    // the other field is skipped.
    expect(Object.keys(proto.AckEnterTable.decode(unhex('1800 2000')))).toEqual(['seatNo']);
  });

  test('unknown fields, unpacked lists and large numbers do not prevent decoding', () => {
    // Field 15 in each wire type that can be skipped: 0, 1, 2 and 5.
    const unknown = '7801 790000000000000000 7a0161 7d00000000';
    expect({ ...proto.Heartbeat.decode(unhex(`${unknown} 0805`)) }).toEqual({ times: 5 });
    // Single values and a packed list of the same field are appended to one array, in the order of
    // the body.
    expect(proto.FinalCards.decode(unhex('0803 0a020405 0806')).cards).toEqual([3, 4, 5, 6]);
    // The nine bytes hold 2 ** 63 - 1, which a double rounds up to 2 ** 63.
    expect(proto.Heartbeat.decode(unhex('08ffffffffffffffff7f')).times).toBe(2 ** 63);
  });

  test.each([
    ['truncated number', '08ff'],
    ['truncated double', '2900000000'],
    ['string longer than the body', '1205 6162'],
    ['string of 2 GB', '12ffffffff07 61'],
    ['string of negative length', `12${minus1} 61`],
    ['number with too many bytes', '08ffffffffffffffffffffff01'],
    ['unknown wire type', '7f'],
    ['field without a number', '0000'],
    ['truncated list', '3a0380'],
  ])('a malformed message is rejected: %s', (_, bytes) => {
    // The text is the common start of the errors thrown while decoding. A bad length, such as 2
    // GB, is compared with the bytes left before anything is read.
    expect(() => proto.UserBill.decode(unhex(bytes))).toThrow('message body');
  });
});
