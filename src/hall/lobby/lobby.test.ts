/*
 * Drives the home panel of the main scene through the message handlers and reads the resulting
 * labels. Requests and image downloads are replaced by mocks, so a test can count them without a
 * network. The last test boots a small scene of its own to check the level panel in isolation.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Label, part, prefab, ref, Sprite } from '../../engine';
import { boot, find, run, shown, text } from '../../engine/drive';
import { IResLoader, NetMgr, objectMgr } from '../../framework';
import '../../registration';
import { scenes } from '../../scenes';
import { IGoldBus } from '../rewards/interfaces';
import { IExtractTargetReq } from '../withdrawal/interfaces';
import { ILobbyBus, ILobbyMoneyBus, IUserLvInfo, IUserLvView } from './interfaces';
import { userLvInfoPanel } from './level';

const Send = vi.fn();
// `send` gets a connection that has nothing but `Send`, which records the requests.
vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send } as never);
const loads = vi.spyOn(objectMgr.Single(IResLoader), 'downLoadSprite').mockReturnValue();

const home = 'GameCanvas_used/View/Home/View';
const panel = `${home}/HomeMoneyView`;

beforeEach(async () => {
  await boot(scenes, 'main');
  // `LobbyView` registers itself in `start`, so some time has to pass before `Process` can reach
  // it.
  await run(0.05);
  // Opening the scene already enables the home panel, which sends a request. Clearing the mocks
  // drops such calls but keeps the replacements in place.
  vi.clearAllMocks();
});

test('the home panel shows the player, and keeps a head that a reply leaves out', () => {
  const bus = objectMgr.Single(ILobbyBus);
  bus.Process({ headUrl: 'http://head/1', nickName: '清风徐来就好', userLv: 3, cash: 12.5 });
  // The empty URL is skipped, while level 0 and cash 0 are real values and must appear.
  bus.Process({ headUrl: '', nickName: '清风徐来吧', userLv: 0, cash: 0 });
  expect(loads).toHaveBeenCalledTimes(1);
  const shows = ['header/nameTxt', 'header/lvTxt', 'card/cashTxt'].map(label => text(`${panel}/${label}`));
  expect(shows).toEqual(['清风徐来吧', '等级：0', '0元']);

  objectMgr.Single(IUserLvInfo).level = 7;
  // Changing the model does not update this label by itself, so the views are told to read it
  // again.
  for (const view of objectMgr.GetNewedObjects(IUserLvView)) view.updateView();
  expect(text('GameCanvas_used/View/UI/MoneyView/level/lvLabel')).toBe('7级');
  objectMgr.Single(IGoldBus).Process({ gold: 12345 });
  expect(text(`${home}/GoldView/goldTxt`)).toBe('12345');
});

// Only the ASCII comma splits the text, and parts after the second are dropped. The default text
// appears for an entirely empty string, but not for an empty first line that is followed by a
// second one. A trailing comma gives a second line that is visible but empty.
test.each([
  ['再赚199.5元,可提现300元,快', '再赚199.5元', '可提现300元'],
  ['满300元，可提现', '满300元，可提现', undefined],
  ['', '打牌赢红包', undefined],
  [',第二行', '', '第二行'],
  ['第一行,', '第一行', ''],
])('the tip "%s"', (cashDesc, first, second) => {
  const bus = objectMgr.Single(ILobbyMoneyBus);
  // Starts from a text with two lines, so a second line left over from it would be noticed in the
  // cases that have only one.
  bus.Process({ cashDesc: '甲,乙', cashCanGet: 1, goldDesc: '', goldCanGet: 0 });
  bus.Process({ cashDesc, cashCanGet: 1, goldDesc: '', goldCanGet: 0 });
  const line = `${panel}/card/Tip/cashDescNode2`;
  expect(text(`${panel}/card/Tip/cashDescTxt`)).toBe(first);
  expect(shown(line) ? text(`${line}/myCountLab2`) : undefined).toBe(second);
});

test('the tip is asked for whenever the panel shows', () => {
  find(home).active = false;
  expect(Send).not.toHaveBeenCalled();
  find(home).active = true;
  expect(Send.mock.calls).toEqual([[IExtractTargetReq]]);
});

test('the way to the next level', async () => {
  const panel = prefab({
    name: 'Panel',
    active: false,
    with: [
      part(userLvInfoPanel, {
        rotia: ref('rotia', Label),
        lvLabel: ref('lvLabel', Label),
        bar: ref('bar', Sprite),
      }),
    ],
    children: [
      { name: 'rotia', with: [part(Label)] },
      { name: 'lvLabel', with: [part(Label)] },
      { name: 'bar', with: [part(Sprite)] },
    ],
  });
  await boot({ panel: prefab({ children: [panel] }) }, 'panel');
  const shows = [undefined, '35%', '100%'].map(level_percentage => {
    Object.assign(objectMgr.Single(IUserLvInfo), { level: 7, level_percentage });
    find('Panel').active = true;
    // Hides the panel again, so that activating it in the next round runs `onEnable` and reads the
    // new values.
    find('Panel').get(userLvInfoPanel)!.onClose();
    return [text('Panel/rotia'), text('Panel/lvLabel'), find('Panel/bar').get(Sprite)!.filled];
  });
  expect(shows).toEqual([
    ['0%', '等级:7', 0],
    ['35%', '等级:7', 0.35],
    ['100%', '等级:7', 1],
  ]);
});
