/*
 * Drives the money display that follows a bomb on an opened table. The test adds the two bomb tip
 * views to the node tree itself, sends results through `IBoomFinishBus` and reads back the gold
 * labels that are visible. It then sends ids through `IMasterViewBus` and checks which background
 * the own seat's loss tip shows.
 */
import { expect, test } from 'vitest';
import { openTable, pass } from '../../../../tests/client';
import { seats, table } from '../../../../tests/nodePaths';
import { build } from '../../../engine';
import { find, shown, text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { PlayerBoomTipView, SelfBoomTipView } from '../../../scenes/spare/bombTips';
import { IMasterView, IMasterViewBus } from '../../bidding/interfaces';
import { IBoomFinishBus, Result } from '../interfaces';

/**
 * Gives the text of each visible label, win before loss, so an empty array means that neither is
 * shown.
 */
const tip = (path: string) =>
  ['win', 'loss']
    .filter(result => shown(`${path}/View/goldTxt_${result}`))
    .map(result => text(`${path}/View/goldTxt_${result}`));

test("after a bomb, the landlord's loss is displayed differently from a farmer's loss", async () => {
  await openTable();
  find(`${seats[1]}/PlayerView`).addChild(build(PlayerBoomTipView));
  find(table).addChild(build(SelfBoomTipView));
  await pass(0.05);
  const bus = objectMgr.Single(IBoomFinishBus);
  const bomb = `${seats[1]}/PlayerView/PlayerBoomTipView`;
  bus.Process({ id: 1, mondy: 3, win: Result.Win });
  expect([tip(bomb), tip(`${seats[1]}/PlayerView/GoldTipView`)]).toEqual([['+3.00元'], []]);
  // A result of 0 has to hide the earlier "+3.00元" instead of replacing it with a zero amount.
  bus.Process({ id: 1, mondy: 0, win: Result.Win });
  expect(tip(bomb)).toEqual([]);
  // Id 0 is the own seat, whose result also goes to the ordinary money tip.
  bus.Process({ id: 0, mondy: 3, win: Result.Loss });
  expect(tip(`${table}/SelfGoldTipView/GoldTipView`)).toEqual(['-3.00元']);

  // Of these ids only 0, the own seat, makes the player the landlord. Another seat and -1 both
  // give the farmer's background.
  const backgrounds = [0, 1, -1].map(id => {
    for (const view of objectMgr.GetNewedObjects(IMasterView))
      objectMgr.Single(IMasterViewBus).Process({ id }, view);
    return find(`${table}/SelfBoomTipView/View/Loss/tipBG`).children.flatMap(node =>
      node.active ? [node.name] : [],
    );
  });
  expect(backgrounds).toEqual([['master'], ['normal'], ['normal']]);
});
