/*
 * Opens and closes the real level panel three times with different progress values in the shared
 * model. Each opening has to refresh the texts and the bar, because the panel reads the model when
 * it is enabled.
 */
import { expect, test } from 'vitest';
import '../../registration';
import { prefab, Sprite, use } from '../../engine';
import { boot, find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { LevelPanel } from '../../scenes/level';
import { IUserLvInfo } from './interfaces';

test('the level panel shows the progress towards the next level', async () => {
  const panel = use(LevelPanel, { name: 'Panel', pos: [540, 960], active: false });
  await boot({ panel: prefab({ children: [panel] }) }, 'panel');
  const shows = [undefined, '35%', '100%'].map(level_percentage => {
    // Assigning `undefined` explicitly overwrites any earlier percentage, so the panel falls back
    // to "0%".
    Object.assign(objectMgr.Single(IUserLvInfo), { level: 7, level_percentage });
    find('Panel').active = true;
    tap('Panel/CloseBtn');
    expect(shown('Panel')).toBe(false);
    return [text('Panel/rotia'), text('Panel/Level/lvLabel'), find('Panel/Bar/Fill').get(Sprite)!.filled];
  });
  expect(shows).toEqual([
    ['0%', '等级:7', 0],
    ['35%', '等级:7', 0.35],
    ['100%', '等级:7', 1],
  ]);
});
