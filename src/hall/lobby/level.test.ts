import { expect, test } from 'vitest';
import { Label, part, prefab, ref, Sprite } from '../../engine';
import { boot, find, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IUserLvInfo } from './interfaces';
import { userLvInfoPanel } from './level';

test('the level panel shows the progress towards the next level', async () => {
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
    find('Panel').get(userLvInfoPanel)!.onClose();
    return [text('Panel/rotia'), text('Panel/lvLabel'), find('Panel/bar').get(Sprite)!.filled];
  });
  expect(shows).toEqual([
    ['0%', '等级:7', 0],
    ['35%', '等级:7', 0.35],
    ['100%', '等级:7', 1],
  ]);
});
