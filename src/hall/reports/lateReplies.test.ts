/*
 * Runs the client against the simulated server, whose replies can be dropped or emptied, and
 * checks which late-reply reports reach the log server. The collected reports are emptied before
 * each test, while the hall is entered once and shared by the tests.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { leave, playOn, start } from '../../../tests/player';
import { enterHall, pass, server } from '../../../tests/world';
import { NetMgr } from '../../framework';
import { proto } from '../../protocol';
import { IDiscardReq, IEnterRoomReq } from '../../table/messages/interfaces';
import { ITaskRewardReq } from '../tasks/interfaces';
import { IRecordExtractReq } from '../withdrawal/interfaces';

const reported = () => server.reports.map(({ content }) => content);
const claim = () => NetMgr.GetNet()!.Send(ITaskRewardReq, { taskId: '1' });

beforeAll(() => enterHall());
beforeEach(() => {
  server.reports.length = 0;
  vi.spyOn(console, 'error').mockReturnValue();
});

test('no reports are sent for a round without late replies', async () => {
  await start();
  await playOn();
  await leave();
  await pass(11);
  expect(reported()).toEqual([]);
});

test('repeating an unanswered request does not extend its deadline', async () => {
  server.answer(proto.AckEnterRoom, 'drop', 2);
  await start();
  // The deadline has to follow `clock.now()` and not the system date. Otherwise this jump of an
  // hour would exceed the 5 seconds at once, and the next check would find a report.
  vi.setSystemTime(Date.now() + 3_600_000); // the player sets the phone's clock forward
  await pass(4);
  expect(reported()).toEqual([]);
  // Sent about 4 seconds after the first request. The pending entry keeps its old deadline, and
  // the long wait below shows that the repetition causes no second report.
  NetMgr.GetNet()!.Send(IEnterRoomReq);
  await pass(1);
  const uid = `${server.accounts[0]!.user_id}`;
  await pass(30);
  expect(server.reports).toEqual([{ uid, deviceId: '', content: '开局搜索比赛5s以上Matchv2' }]);
});

test('one reply cancels the deadline that all pending claims share', async () => {
  server.answer(proto.AckReceiveTask, 'drop');
  claim();
  claim();
  await pass(11);
  expect(reported()).toEqual([]);
});

test('empty and missing replies are reported with different messages', async () => {
  server.answer(proto.AckReceiveTask, { json: '' });
  claim();
  server.answer(proto.AckRecordExtract, 'drop');
  NetMgr.GetNet()!.Send(IRecordExtractReq, { extract_id: '9', extract_type: 'cash' });
  server.answer(proto.AckDiscard, 'drop');
  NetMgr.GetNet()!.Send(IDiscardReq, { cardType: 0, cards: [] });
  await pass(11);
  // The empty reply is reported on arrival and without the suffix `v2`. The other two follow after
  // 10 seconds, in the order in which they were sent.
  expect(reported()).toEqual([
    '广告奖励发放返回json串为空AdvReqNoRes',
    '提现请求10s以上无返回Extractv2',
    '出牌10s以上无返回PlayCardv2',
  ]);
});
