/*
 * Checks the bytes of requests that are completed from shared state, the parsing of platform
 * replies, and what happens after a login. Contracts that these paths depend on are bound to small
 * stubs, which supply fixed values or record their calls in `calls`. The stubs and the singletons
 * keep their state from one test to the next, so each test sets the values it relies on.
 */
import { expect, test, vi } from 'vitest';
import type { Class } from '../engine';
import { NativeProto, objectMgr, ProtoType } from '../framework';
import '../hall/rewards/seenAd';
import { IVideoAdInfoSeter } from '../hall/rewards/interfaces';
import { IAdManager, IRewardAd } from '../host';
import { proto } from '../protocol';
import '../table/round/currentTable';
import '../table/round/backToTable';
import { ITokenConvert } from '../table/messages/interfaces';
import {
  AppUIType,
  IInfoBus,
  ILoginBus,
  IStartGameTri,
  ITableBus,
  ITableInfo,
  ITableInfoBus,
} from '../table/round/interfaces';
import { IOwnUserModel } from '../table/seats/interfaces';
import { IBgmBus } from '../table/sounds/interfaces';
import { GameCoding, IJson, INorvikHeader, INorvikHeaderSeter } from '.';

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');

/** Binds a contract to the few members that are asked for here. */
function bind<T>(type: Class<T>, members: Partial<T>): T {
  // The binding takes a class, not an object, so the members are copied onto the instance in a
  // constructor.
  class Stub {
    constructor() {
      Object.assign(this, members);
    }
  }
  objectMgr.BindInterfaceImpl(type, Stub as new () => T);
  // Returns the instance that the code under test also gets, so a test can change `owner` or `ads`
  // afterwards.
  return objectMgr.Single(type);
}

const owner = bind(IOwnUserModel, { userId: 0 });
const ads = bind(IRewardAd, { isUseAd: false });
const calls: unknown[][] = [];
bind(ITokenConvert, { seat: 2 });
bind(IAdManager, {
  getAdInfo: () => ({ cpm: 1.5, isApp: 'true', isClose: 'no', source: 's', unitId: 'u' }),
});
bind(IStartGameTri, { Run: isReIn => calls.push(['start', isReIn]) });
bind(IBgmBus, { PlayByType: type => calls.push(['music', type]) });
bind(ITableBus, { TryClear: () => calls.push(['clear']) });

test('a platform request carries the whole header, also what is empty', () => {
  const { Set: stamp } = objectMgr.Single(INorvikHeaderSeter);
  const request = new proto.ReqGetUserInfo();
  stamp(request);
  const body = proto.ReqGetUserInfo.encode(request).finish();
  const frame = new GameCoding().Encode(new NativeProto(new ProtoType(proto.ReqGetUserInfo.code), body));
  expect(hex(frame)).toBe(
    `00000000${'00020023'}${'0000001d'}00000000` + // head
      '0a1b' + // header, 27 bytes
      '0a0012001a0022002a003200' + // six empty texts
      '38ffffffffffffffffff01' + // uid -1
      '42027639', // "v9"
  );

  objectMgr.Single(INorvikHeader).user_id = '7';
  stamp(request);
  expect(request.header?.user_id).toEqual(new Uint8Array([0x37]));
});

test('a table request carries table, seat and player', () => {
  // The bytes encode field 4 as a string of length 1, "t", which becomes the table id.
  objectMgr.Single(ITableInfoBus).Update(proto.AckAutoLogin.decode(new Uint8Array([0x22, 1, 0x74])));
  objectMgr.Single(ITableInfo).mapId = 7;
  owner.userId = 300;
  const request = new proto.ReqTrust();
  objectMgr.Single(IInfoBus).Process(request);
  // Field 1 is the table "t", field 2 the map id 7, field 4 the seat 2 and field 5 the player. 300
  // is the varint ac 02: 44 + 2 * 128.
  expect(hex(proto.ReqTrust.encode(request).finish())).toBe('0a0174' + '1007' + '2002' + '28ac02');
});

test('a reward request names the advertisement only while advertisements are in use', () => {
  const request = new proto.ReqReceiveTask();
  const stamped = () => {
    objectMgr.Single(IVideoAdInfoSeter).Set(request);
    return hex(proto.ReqReceiveTask.encode(request).finish());
  };
  // Without advertisements the fields are still written: a double of 0 and four empty strings.
  expect(stamped()).toBe('190000000000000000' + '2200' + '2a00' + '3200' + '3a00');
  ads.isUseAd = true;
  // The double 1.5 is 3ff8000000000000, stored with the lowest byte first. The strings are "u",
  // "s", "no" and "true".
  expect(stamped()).toBe('19000000000000f83f' + '220175' + '2a0173' + '32026e6f' + '3a0474727565');
});

test.each([
  ['{"code":0,"data":{"a":1}}', { a: 1 }],
  ['{"code":"0","data":2}', 2],
  ['{"code":0}', undefined],
  ['{"code":12003,"data":2}', undefined],
  ['{"code":null,"data":2}', undefined],
  ['{"data":2}', undefined],
  ['', undefined],
])('the data of %j', (text, data) => {
  expect(objectMgr.Single(IJson).Parse(text)).toEqual(data);
});

test('after a login the player is back at his table, or hears the music of the hall', () => {
  vi.useFakeTimers();
  const login = (table: string) => {
    // Empties the array in place, because the stubs hold on to this same array.
    calls.length = 0;
    objectMgr.Single(ITableInfo).id = table;
    objectMgr.Single(ILoginBus).Process(undefined!, Object.assign(new proto.AckAutoLogin(), { uid: 5 }));
    // Copied before the timers advance, to separate immediate calls from delayed ones.
    const soon = [...calls];
    vi.advanceTimersByTime(1000);
    return [soon, calls.slice(soon.length)];
  };
  // Clearing happens at once; the return to the table or the music follows within a second. An
  // empty table id means that there is no table to return to.
  expect(login('t')).toEqual([[['clear']], [['start', true]]]);
  expect(login('')).toEqual([[['clear']], [['music', AppUIType.Lobby]]]);
  expect(owner.userId).toBe(5);
});
