import { expect, test, vi } from 'vitest';
import { openHall, pass } from '../../../../tests/client';
import { popUp } from '../../../../tests/nodePaths';
import { build } from '../../../engine';
import { find, shown, tap } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { QuitPopUp } from '../../../scenes/spare/quitWindow';
import { IToastBus } from '../../../toolkit';
import { IGameingBus, IStartGameTri } from '../interfaces';
import { IQuitGameTri } from './interfaces';

test('the player can return to the hall, except during a round', async () => {
  await openHall();
  find('GameCanvas_used/View/PopUps').addChild(build(QuitPopUp));
  objectMgr.Single(IStartGameTri).Run(false);
  await pass(0.1);
  const quit = objectMgr.Single(IQuitGameTri);
  const question = popUp('QuitPopUp');
  const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show').mockReturnValue();
  objectMgr.Single(IGameingBus).Run();
  quit.Run();
  expect([toast.mock.lastCall, shown(question)]).toEqual([['游戏中不能离开'], false]);
  objectMgr.Single(IGameingBus).Stop();
  quit.Run();
  await pass(0.3);
  tap(`${question}/Anim/Node/OkBtn`);
  expect([question, 'GameCanvas_used/View', 'HallCanvas-used/Lobby'].map(shown)).toEqual([
    false,
    false,
    true,
  ]);
});
