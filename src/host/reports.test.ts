/*
 * Calls the analytics service and compares the exact method names and JSON texts that reach the
 * fake host, in call order.
 */
import { beforeEach, expect, test } from 'vitest';
import { host, openServices } from '../../tests/hostServices';
import { objectMgr } from '../framework';
import { ISdkEvent } from '.';

beforeEach(openServices);

test('analytics events contain only the parameters that the caller has provided', () => {
  const event = objectMgr.Single(ISdkEvent);
  event.startRegistration();
  // An empty id is dropped like a missing one, which leaves `[{}]` and not null.
  event.successLevel('');
  event.relive('t1');
  event.gameLevel('-1', 't1');
  event.userLevel('3', 'u1');
  event.questionnaire(['a']);
  // The code 0 must survive, because `cashOut` does not filter its values.
  event.cashOut('0.3', 0, 'ok');
  // `param` is undefined here, so the JSON text has no such key.
  event.reportData({ eventName: 'enter_game' });
  expect(host.calls.map(({ method, args }) => `${method} ${args}`)).toEqual([
    'reportCoreData {"eventName":"start_registration","param":null}',
    'reportCoreData {"eventName":"success_level","param":[{}]}',
    'reportCoreData {"eventName":"relive","param":[{"level_id":"t1"}]}',
    'reportCoreData {"eventName":"game_level","param":[{"level":"-1","level_id":"t1"}]}',
    'reportCoreData {"eventName":"user_level","param":[{"level":"3","user_id":"u1"}]}',
    'reportCoreData {"eventName":"questionnaire","param":[{"answer_list":["a"]}]}',
    'reportCoreData {"eventName":"cash_out","param":[{"amount":"0.3","code":0,"message":"ok"}]}',
    'reportData {"eventName":"enter_game"}',
  ]);
});
