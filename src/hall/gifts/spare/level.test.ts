/*
 * Builds a level window, its list row and an entry button, then checks the path from the server's
 * level information to the labels, progress bar and privilege rows. It also covers the cooldown
 * between videos and the reaction to a changed level. All tests share one hall, so the second
 * relies on a window that the first has left open. Frames are cleared before each test, but the
 * toast spy is not.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { enterHall, pass, server } from '../../../../tests/world';
import { Button, ClipPlayer, Label, type NodeData, part, prefab, ref, Sprite, use } from '../../../engine';
import { find, shown, tap, text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { ISdkEvent } from '../../../host';
import { proto } from '../../../protocol';
import { scenes } from '../../../scenes';
import {
  ActivableView,
  ButtonAniStateComp,
  IPopUpBus,
  IToastBus,
  PopupOf,
  StateView,
} from '../../../toolkit';
import { UpLevelViewPop } from '../../lobby/interfaces';
import { ILevelRewardHandler, ILevelRewardModel, LevelRewardPop } from '../interfaces';
import { ILevelRewardState } from './interfaces';
import { LevelRewardAdButton, LevelRewardEntryBtn, LevelRewardFinish } from './level';
import { LevelRewardItemView, LevelRewardListView, LevelRewardView } from './levelWindow';

// No scene has the level window yet, so the tests build a simple window.

const label = (name: string): NodeData => ({ name, with: [part(Label)] });
/**
 * The position of each name equals the privilege type that makes the node visible, from 0 to 3.
 */
const kinds = ['0', '1', '2', '3'];

/**
 * The list creates its rows from this prefab, so LevelRewardItemView has to be on the root node,
 * where LevelRewardListView looks for it.
 */
const row = prefab({
  name: 'Row',
  with: [
    part(StateView, { states: kinds.map(kind => ref(kind)) }),
    part(LevelRewardItemView, {
      stateView: ref('.', StateView),
      desTxt: ref('what', Label),
      additionTxt: ref('more', Label),
    }),
  ],
  children: [...kinds.map(name => ({ name })), label('what'), label('more')],
});

/**
 * The refs start at the outer node, hence the View/ prefix in their paths.
 */
const panel = prefab({
  name: 'Level',
  pos: [540, 960],
  with: [
    part(ActivableView, { viewNode: ref('View') }),
    part(PopupOf, { type: LevelRewardPop }),
    part(LevelRewardView, {
      progressComp: ref('View/bar', Sprite),
      pdesTxt: ref('View/percent', Label),
      upLevelDesTxt: ref('View/next', Label),
      currentLevelTxt: ref('View/level', Label),
      level_maxIcon: ref('View/highest'),
      upLevelBtn: ref('View/video'),
    }),
    part(LevelRewardListView, { itemPrefab: row, itemParent: ref('View/rows') }),
  ],
  children: [
    {
      name: 'View',
      active: false,
      children: [
        ...['level', 'next', 'percent'].map(label),
        { name: 'bar', with: [part(Sprite)] },
        { name: 'rows' },
        { name: 'highest' },
        {
          name: 'video',
          size: [100, 100],
          with: [part(Sprite), part(Button), part(LevelRewardAdButton), part(LevelRewardFinish)],
        },
      ],
    },
  ],
});

/**
 * Has no Button part, so the test opens the window by calling openHandler itself.
 */
const entry = prefab({
  name: 'openLevel',
  with: [
    part(ClipPlayer, { clips: { animation1: { length: 1 }, animation2: { length: 1 } } }),
    part(ButtonAniStateComp, { skeletonAni: ref('.', ClipPlayer) }),
    part(LevelRewardEntryBtn, { ani: ref('.', ButtonAniStateComp) }),
  ],
});

const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show');
const handler = objectMgr.Single(ILevelRewardHandler);

beforeAll(() => enterHall({ ...scenes, main: prefab(use(scenes.main, { children: [panel, entry] })) }));
beforeEach(() => {
  server.frames.length = 0;
});

const rights = { vipright_1: '5%', vipright_2: '10%', vipright_3: 2, vipright_4: 1 };
const highest = '恭喜您的VIP等级已经达到最高级';

// The columns are the level data, the next level, the three texts and the filled part of the bar.
// For [3, 5, 2], 5 - 2 leaves 3 videos and 2 / 5 fills 0.4, shown as 40%. For [1, 3, 2], 2 / 3 is
// cut to 66%. A next level of null means the highest level, so the bar is full although 0 of 4
// videos were watched.
test.each([
  [[3, 5, 2], {}, ['当前3级', '再观看视频3次可升级到VIP4', '40%'], 0.4],
  [[1, 3, 2], {}, ['当前1级', '再观看视频1次可升级到VIP2', '66%'], 2 / 3],
  [[9, 4, 0], null, ['当前9级', highest, '100%'], 1],
])(
  'the level window shows the progress for [level, videos needed, videos watched] = %j',
  async ([level, need, done], next, texts, start) => {
    const current_level = { level, need_watch_num: need, already_watch_num: done, ...rights };
    server.answer(proto.AckLevelGiftInfo, {
      json: JSON.stringify({ code: 0, data: { current_level, next_level: next } }),
    });
    find('openLevel').get(LevelRewardEntryBtn)!.openHandler();
    await pass(0.2);
    expect(['level', 'next', 'percent'].map(name => text(`Level/View/${name}`))).toEqual(texts);
    expect(find('Level/View/bar').get(Sprite)!.filled).toBeCloseTo(start);
    // An empty object is truthy, so only the null case expects the icon for the highest level and
    // a hidden video button.
    expect([shown('Level/View/highest'), shown('Level/View/video')]).toEqual([!next, !!next]);
    // Joins the names of all active kind nodes, so a row that showed two kinds at once would fail
    // the comparison.
    const rows = find('Level/View/rows').children.map(each => [
      kinds.filter(kind => each.find(kind)!.active).join(),
      text(each.find('what')!),
      text(each.find('more')!),
    ]);
    expect(rows).toEqual([
      ['0', '红包额外收入', '+5%'],
      ['1', '元宝额外收入', '+10%'],
      ['2', '增加道具使用上限', '+2'],
      ['3', '增加提现次数', '+1'],
    ]);
  },
);

test('the video for a level reward can be watched only after the cooldown', async () => {
  const ani = find('openLevel').get(ButtonAniStateComp)!;
  // The last case above reached the highest level, which hid this node, and a hidden button could
  // not be tapped.
  find('Level/View/video').active = true;
  // The toast divides this by 60, so 90 becomes 1.5 minutes.
  objectMgr.Single(ILevelRewardModel).how_often = 90;
  tap('Level/View/video');
  // Reads only the latest toast, because earlier calls stay recorded in this file.
  expect([toast.mock.lastCall, ani.currentAniName]).toEqual([['等级视频1.5分钟看一次'], 'animation1']);

  // A remaining time of 0 ends the cooldown, so the same tap now plays the video.
  objectMgr.Single(ILevelRewardState).setLeftTime(0);
  tap('Level/View/video');
  await pass(0.1);
  expect(ani.currentAniName).toBe('animation2');
  // The order is part of the check: first the claim, then the level information, then the player's
  // data.
  const requests = [proto.ReqAuxiliaryReward, proto.ReqLevelGiftInfo, proto.ReqGetUserInfo];
  expect(server.frames.slice(0, 3).map(({ code }) => code)).toEqual(requests.map(({ code }) => code));
});

test('a new level is celebrated only if the previous level was above 1', () => {
  const reports = vi.spyOn(objectMgr.Single(ISdkEvent), 'userLevel');
  // Records the call without opening the window.
  const opened = vi.spyOn(objectMgr.Single(IPopUpBus), 'SetActiveImmediately').mockReturnValue();
  // The step from 1 to 2 is reported but not celebrated, because the previous level was 1. The
  // repeated 2 is ignored. The step from 2 to 1 is reported and celebrated, so a drop counts as a
  // change too.
  for (const level of [1, 2, 2, 1]) handler.updateLevel(level);
  expect(reports.mock.calls.map(([level]) => level)).toEqual(['2', '1']);
  expect(opened.mock.calls).toEqual([[UpLevelViewPop, true]]);
});
