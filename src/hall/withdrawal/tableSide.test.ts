/*
 * Checks what the withdrawal features do beside a running table: banners, the progress bar, the
 * totals at the seats and the timer for marquee news. Simulated time and a fixed Math.random make
 * the random delays predictable, and the frames recorded by the server show which requests were
 * sent. All tests share one hall, so each sets the state it needs.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { own, table } from '../../../tests/places';
import { asked, enterHall, pass, server } from '../../../tests/world';
import { ToStr } from '../../connection';
import { find, shown, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { ITableInfo } from '../../table/round/interfaces';
import { IOwnUserModel } from '../../table/seats/interfaces';
import { IExtractBarrageCtrl, IWithDrawTipBus, IWithdrawBarrageTri, IWithdrawProcessBus } from './interfaces';

const bar = 'GameCanvas_used/View/UI/WithdrawProcess/View';

/** For whom news have been asked for since the last look. */
function places(): string[] {
  const asking = asked(proto.ReqExtractNotice).map(({ position }) => ToStr(position));
  // Emptying the recorded frames makes the next call report only newer requests.
  server.frames.length = 0;
  return asking;
}

beforeAll(() => enterHall());
// Brings back the real Math.random, so that a fixed value does not reach the next test.
afterEach(() => vi.restoreAllMocks());

test('the hall asks for one banner; a round for one, 5 to 20 s after its latest start', async () => {
  expect(places()).toEqual(['1']);
  const banners = objectMgr.Single(IExtractBarrageCtrl);
  banners.init();
  // With 0 the first start gets the shortest delay of 5 s, which would end 2 s after the second
  // start below.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0);
  objectMgr.Single(ITableInfo).id = '7';
  banners.onGameStart();
  await pass(3);
  // The second delay is 5 + 15 × 0.999 = 19.985 s. Nothing may be sent within 19.9 s, which also
  // proves that the second start has replaced the first; the next 0.2 s must bring the request.
  random.mockReturnValue(0.999);
  banners.onGameStart();
  await pass(19.9);
  expect(places()).toEqual([]);
  await pass(0.2);
  expect(places()).toEqual(['2']);
  expect(shown('GameCanvas_used/View/UI/WithdrawBarrageView/View')).toBe(true);

  banners.onGameStart();
  // The table id changes while the delay is running. The wait of 21 s is longer than the longest
  // delay, so a request would be noticed.
  objectMgr.Single(ITableInfo).id = '';
  await pass(21);
  expect(places()).toEqual([]);
});

test.each([
  [29.99, 30000, false, '9%', '270.01元', '300元'],
  [30, 30000, true, '10%', '270.00元', '300元'],
  [33.3, 10000, true, '33%', '66.70元', '100元'],
  [300, 30000, false, '100%', '0.00元', '300元'],
  [350, 30000, false, '100%', '0.00元', '300元'],
  [100, 29999, true, '33%', '199.99元', '300元'],
  [100, 0, false, '100%', '0.00元', '0元'],
])('%d yuan of a target of %d hundredths', (money, target, shows, share, missing, goal) => {
  objectMgr.Single(IOwnUserModel).userInfo.money = money;
  objectMgr.Single(IWithdrawProcessBus).UpdateTarget(target);
  // The percentage is cut, so 33.3 of 100 yuan shows 33% with 66.70元 missing.
  const texts = ['bar/percentTxt', 'popTip/laxtTxt', 'popTip/targetTxt'].map(label =>
    text(`${bar}/${label}`),
  );
  expect([shown(bar), ...texts]).toEqual([shows, share, missing, goal]);
});

test('each seat tells what its player has withdrawn', () => {
  const tips = [own, `${table}/TokenView1`, `${table}/TokenView2`].map(
    seat => `${seat}/PlayerView/WithDrawTipView/View`,
  );
  const look = () => tips.map(tip => find(tip).active && text(`${tip}/moneyTxt`));
  const bus = objectMgr.Single(IWithDrawTipBus);
  // Ids and amounts are paired out of order, and id 3 matches none of the three seats.
  bus.Process([120, 0, 5, 9].map((money, i) => ({ id: [2, 0, 1, 3][i]!, money })));
  expect(look()).toEqual([false, '已提5', '已提120']);
  bus.Process([{ id: 2, money: 0 }]);
  expect(look()).toEqual([false, '已提5', false]);
});

test('news for the marquees is asked for at random times, until told to stop', async () => {
  const timer = objectMgr.Single(IWithdrawBarrageTri);
  timer.stop();
  find('GameCanvas_used/View/Home/View').active = false; // the marquees ask too
  await pass(10);
  // Half of the range from 60 to 180 s gives an interval of 120 s.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  server.frames.length = 0;
  timer.start([60, 180]);
  // A repeated start must not add a second timer.
  timer.start([60, 180]);
  await pass(119);
  expect(asked(proto.ReqScrollMsg)).toHaveLength(0);
  // Now 241 s have passed, so one timer has fired at 120 s and 240 s. Two timers would have sent
  // four requests.
  await pass(122);
  expect(asked(proto.ReqScrollMsg)).toHaveLength(2);
  timer.stop();
  // Longer than the interval of 120 s, so a timer that is still running would send a third
  // request.
  await pass(200);
  expect(asked(proto.ReqScrollMsg)).toHaveLength(2);
});
