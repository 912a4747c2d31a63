import { expect, test } from 'vitest';
import { build, Label, part, prefab, ref, Sprite } from '../../../engine';
import { text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { IFunToastBus } from '../interfaces';
import { FunToastView, ProgressBaseView, WinRepProgress } from './progressToast';

test('the panel shows the progress towards the next spin or the next win streak reward', () => {
  const bar = (kind: new () => ProgressBaseView, name: string) =>
    prefab({
      name,
      with: [
        part(kind, {
          progressBar: ref('bar', Sprite),
          progressTxt: ref('done', Label),
          needRoundTxt: ref('missing', Label),
        }),
      ],
      children: [
        { name: 'bar', with: [part(Sprite)] },
        { name: 'done', with: [part(Label)] },
        { name: 'missing', with: [part(Label)] },
      ],
    });
  const panel = build(
    prefab({
      with: [
        part(FunToastView, {
          turntableProgress: ref('wheel', ProgressBaseView),
          winRepProgress: ref('wins', WinRepProgress),
        }),
      ],
      children: [bar(ProgressBaseView, 'wheel'), bar(WinRepProgress, 'wins')],
    }),
  );
  const wins = panel.find('wins')!;
  wins.get(WinRepProgress)!.maxRewardTxt = wins.add(Label);
  const view = panel.get(FunToastView)!;
  const model = { completeNum: 3, needCompleteNum: 5, progressNum: 60, maxCash: 8.5 };
  for (const [type, shows] of [
    [1, 'wheel'],
    [2, 'wins'],
    [0, 'wins'],
  ] as const) {
    objectMgr.Single(IFunToastBus).Process(view, { type, ...model });
    expect(panel.children.filter(child => child.active).map(({ name }) => name)).toEqual([shows]);
    const [bar, done, missing] = panel.find(shows)!.children;
    expect([bar!.get(Sprite)?.filled, text(done!), text(missing!)]).toEqual([0.6, '3 / 5', '2']);
  }
  expect(text(wins)).toBe('8.5元');
});
