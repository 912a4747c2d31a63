import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { own, table } from '../../../tests/places';
import { enterHall, pass, server } from '../../../tests/world';
import { ToStr } from '../../connection';
import { find, shown, tap, text } from '../../engine/testDriver';
import { objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import type { proto } from '../../protocol';
import { ITableInfo } from '../../table/messages/interfaces';
import { IOwnUserModel } from '../../table/seats/interfaces';
import { IPopUpBus } from '../../toolkit';
import { GuideRedPacketPopUp } from '../rewards/interfaces';
import { IExtractBarrageCtrl, IWithDrawTipBus, IWithdrawBarrageTri, IWithdrawProcessBus } from './interfaces';
import { WithdrawBarrageConvert } from './spare/newsFromMarquee';

const bar = 'GameCanvas_used/View/UI/WithdrawProcess/View';

/** What the server has been asked under a code since the last look. */
function asked<T>(code: number): T[] {
  return server.frames.splice(0).flatMap(({ code: at, message }) => (at === code ? [message as T] : []));
}
const places = () => asked<proto.ReqExtractNotice>(0x020049).map(({ position }) => ToStr(position));

beforeAll(() => enterHall());
afterEach(() => vi.restoreAllMocks());

test('the hall asks for one banner; a round for one, 5 to 20 s after its latest start', async () => {
  expect(places()).toEqual(['1']);
  const banners = objectMgr.Single(IExtractBarrageCtrl);
  banners.init();
  const random = vi.spyOn(Math, 'random').mockReturnValue(0);
  objectMgr.Single(ITableInfo).id = '7';
  banners.onGameStart();
  await pass(3);
  random.mockReturnValue(0.999);
  banners.onGameStart();
  await pass(19.9);
  expect(places()).toEqual([]);
  await pass(0.2);
  expect(places()).toEqual(['2']);
  expect(shown('GameCanvas_used/View/UI/WithdrawBarrageView/View')).toBe(true);

  banners.onGameStart();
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
  bus.Process([120, 0, 5, 9].map((money, i) => ({ id: [2, 0, 1, 3][i]!, money })));
  expect(look()).toEqual([false, '已提5', '已提120']);
  bus.Process([{ id: 2, money: 0 }]);
  expect(look()).toEqual([false, '已提5', false]);
});

test('the red packet is claimed once at each opening, and closes by itself', async () => {
  const view = 'HallCanvas-used/guideRedPacketPopUp/View';
  const packet = `${view}/Anim/Node/guideRedPacket`;
  Object.assign(objectMgr.Single(IGuideModel), { max_cash: 66, ad_type: 'guide' });
  vi.spyOn(console, 'error').mockReturnValue(); // this player has had his
  for (const wait of [0.3, 2]) {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(GuideRedPacketPopUp, true);
    asked(0);
    await pass(wait);
    tap(`${packet}/getRewardBtn`);
    tap(`${packet}/getRewardBtn`);
    await pass(1.6);
    const claims = asked<proto.ReqAuxiliaryReward>(0x020035);
    expect(claims.map(({ auxiliary_type, ad_type }) => [auxiliary_type, ToStr(ad_type)])).toEqual([
      [8, 'guide'],
    ]);
    expect([shown(view), text(`${packet}/numLabel`), shown(`${packet}/numLabel`)]).toEqual([
      true,
      '66',
      true,
    ]);
    await pass(0.2);
    expect(shown(view)).toBe(false);
  }
});

test('news for the marquees is asked for at random times, until told to stop', async () => {
  const timer = objectMgr.Single(IWithdrawBarrageTri);
  timer.stop();
  find('GameCanvas_used/View/Home/View').active = false; // the marquees ask too
  await pass(10);
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  asked(0);
  timer.start([60, 180]);
  timer.start([60, 180]);
  await pass(119);
  expect(asked(0x02002b)).toHaveLength(0);
  await pass(122);
  expect(asked(0x02002b)).toHaveLength(2);
  timer.stop();
  await pass(200);
  expect(asked(0x02002b)).toHaveLength(0);
});

test.each([
  [['甲成功提现50元', '乙成功提现200元'], '乙', 200],
  [['甲成功提现100元', '乙成功提现很多元', '丙'], undefined, undefined],
])('a large withdrawal among %j', (lines, name, money) => {
  const convert = new WithdrawBarrageConvert();
  const found = convert.ToModel(lines.map(desc => ({ desc, head: '' })));
  expect([found?.name, found?.money]).toEqual([name, money]);
  expect(convert.removeHead('3分钟前,甲')).toBe('甲');
});
