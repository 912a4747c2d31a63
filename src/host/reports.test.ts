import { beforeEach, expect, test } from 'vitest';
import { host, openServices } from '../../tests/hostServices';
import { objectMgr } from '../framework';
import { ISdkEvent } from '.';

beforeEach(openServices);

test('analytics events contain only the parameters that the caller has provided', () => {
  const event = objectMgr.Single(ISdkEvent);
  event.startRegistration();
  event.successLevel('');
  event.gameLevel('-1', 't1');
  event.cashOut('0.3', 0, 'ok');
  event.reportData({ eventName: 'enter_game' });
  expect(host.calls.map(call => call.args[0])).toEqual([
    '{"eventName":"start_registration","param":null}',
    '{"eventName":"success_level","param":[{}]}',
    '{"eventName":"game_level","param":[{"level":"-1","level_id":"t1"}]}',
    '{"eventName":"cash_out","param":[{"amount":"0.3","code":0,"message":"ok"}]}',
    '{"eventName":"enter_game"}',
  ]);
});
