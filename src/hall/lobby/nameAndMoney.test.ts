/*
 * Checks the hall's home panel from the outside: messages go in through the handlers, and labels,
 * downloads and requests are observed. The handlers push values into the registered views, whereas
 * the level views read a shared model when told to.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openHall, Send } from '../../../tests/client';
import { home } from '../../../tests/nodePaths';
import { find, shown, text } from '../../engine/drive';
import { IResLoader, objectMgr } from '../../framework';
import { IGoldBus } from '../rewards/interfaces';
import { IExtractTargetReq } from '../withdrawal/interfaces';
import { ILobbyBus, ILobbyMoneyBus, IUserLvInfo, IUserLvView } from './interfaces';

const loads = vi.spyOn(objectMgr.Single(IResLoader), 'downLoadSprite').mockReturnValue();
const panel = `${home}/HomeMoneyView`;

beforeEach(openHall);

test('the home panel shows the latest profile and balance of the player', () => {
  const bus = objectMgr.Single(ILobbyBus);
  bus.Process({ headUrl: 'http://head/1', nickName: '清风徐来就好', userLv: 3, cash: 12.5 });
  bus.Process({ headUrl: '', nickName: '清风徐来吧', userLv: 0, cash: 0 });
  // Compares the distinct URLs, the second argument of each call, so repeated downloads of the
  // same avatar are accepted but an empty URL is not.
  expect(new Set(loads.mock.calls.map(([, url]) => url))).toEqual(new Set(['http://head/1']));
  const shows = ['header/nameTxt', 'header/lvTxt', 'card/cashTxt'].map(label => text(`${panel}/${label}`));
  expect(shows).toEqual(['清风徐来吧', '等级：0', '0元']);

  objectMgr.Single(IUserLvInfo).level = 7;
  for (const view of objectMgr.GetNewedObjects(IUserLvView)) view.updateView();
  expect(text('GameCanvas_used/View/UI/MoneyView/level/lvLabel')).toBe('7级');
  objectMgr.Single(IGoldBus).Process({ gold: 12345 });
  expect(text(`${home}/GoldView/goldTxt`)).toBe('12345');
});

test.each([
  ['再赚199.5元,可提现300元,快', '再赚199.5元', '可提现300元'],
  ['满300元，可提现', '满300元，可提现', undefined],
  ['', '打牌赢红包', undefined],
  [',第二行', '', '第二行'],
  ['第一行,', '第一行', ''],
])('the home panel splits the text "%s" into lines', (cashDesc, first, second) => {
  const bus = objectMgr.Single(ILobbyMoneyBus);
  // Fills both lines first, so the next call has to hide or replace the old second line.
  bus.Process({ cashDesc: '甲,乙', cashCanGet: 1, goldDesc: '', goldCanGet: 0 });
  bus.Process({ cashDesc, cashCanGet: 1, goldDesc: '', goldCanGet: 0 });
  const line = `${panel}/card/Tip/cashDescNode2`;
  expect(text(`${panel}/card/Tip/cashDescTxt`)).toBe(first);
  // A hidden second line counts as `undefined`, which keeps it apart from one that is visible but
  // empty.
  expect(shown(line) ? text(`${line}/myCountLab2`) : undefined).toBe(second);
});

test('the client requests the progress towards the next withdrawal whenever the home panel appears', () => {
  find(home).active = false;
  // This needs `openHall` to leave no recorded calls in `Send`, and it shows that hiding the panel
  // requests nothing.
  expect(Send).not.toHaveBeenCalled();
  find(home).active = true;
  expect(Send.mock.calls).toEqual([[IExtractTargetReq]]);
});
