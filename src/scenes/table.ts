import { bottom, type Clip, ClipPlayer, hex, Label, part, prefab, ref, top, use } from '../engine';
import { UIAdaptation } from '../host';
import { ScoreView } from '../table/bidding/callButtons';
import { ScoreJoin } from '../table/bidding/calls';
import { MasterAnimView } from '../table/bidding/landlordMarks';
import { MatchView as Matching } from '../table/round/matching';
import { FinishRedEffect, ParticleAnim } from '../table/round/redPackets';
import { ShowRound } from '../table/round/roundId';
import { Place } from '../table/seats/interfaces';
import { AnimViewGroup, Easings, enumEasing, PlayOnEnable, ScaleAnimView } from '../toolkit';
import { LastCards } from './bottomCards';
import { CardLooker, RecorderView } from './cardCounter';
import { MasterAnim } from './landlordMarks';
import { caption, gold } from './letters';
import { SelfBoomTipView, SelfGoldTipView } from './moneyTips';
import { move } from './motion';
import { LeftPlayerView, RightPlayerView } from './nameAndHead';
import { bombsShake, RuleEffect } from './playEffects';
import { neighbour, ownSeat } from './seats';
import { image } from './shared';
import { SpecalAnim } from './spring';
import { between } from './tallScreens';

/** What the round is worth, before the small bottom cards. */
const Score = prefab({
  name: 'Score',
  pos: [320, top(215)],
  with: [part(ScoreView, { scoreTxt: ref('scoreTxt', Label) }), part(ScoreJoin), part(UIAdaptation)],
  children: [
    image('ui/strip', { name: '底分遮罩', size: [68, 42] }),
    { name: 'scoreTxt', with: [part(Label, { text: '0底', fontSize: 28, color: gold })] },
  ],
});

const RoundTxt = prefab({
  name: 'RoundTxt',
  pos: [0, bottom(22)],
  with: [
    part(Label, { fontSize: 22, color: hex('#ffffff', 110) }),
    part(ShowRound, { roundTxt: ref('.', Label) }),
  ],
});

const FinishRedItemView = prefab(image('ui/icon/red-envelope@80', { name: 'FinishRedItemView' }));

const panels = ['TokenView1', 'TokenView2', 'SelfTokenView'].map(seat => `Table/${seat}/PlayerView`);

/** Three cards that hop one after the other. */
const cards = [-1, 0, 1];
const hop: Clip = {
  length: 1.5,
  tracks: cards.map(i =>
    move(
      `Card${i + 1}`,
      [0.2 * (i + 1), 116 * i, 0, 'quadOut'],
      [0.2 * (i + 1) + 0.2, 116 * i, 54, 'quadIn'],
      [0.2 * (i + 1) + 0.4, 116 * i, 0],
    ),
  ),
};

const MatchView = prefab({
  name: 'MatchView',
  pos: [0, -120],
  with: [part(Matching, { viewNode: ref('View') })],
  children: [
    {
      name: 'View',
      active: false,
      with: [part(AnimViewGroup, { animParentNode: ref('AnimView') }), part(PlayOnEnable)],
      children: [
        {
          name: 'Cards',
          pos: [0, 60],
          with: [part(ClipPlayer, { clips: { hop }, autoplay: 'hop', loop: true })],
          children: cards.map(i => image('cards/back', { name: `Card${i + 1}`, size: [100, 135] })),
        },
        { name: 'Text', pos: [0, -70], with: [caption('Matching....', 56)] },
      ],
    },
    {
      name: 'AnimView',
      with: [
        part(ScaleAnimView, { animNode: ref('View'), startScale: { x: 0.7, y: 0.7 }, animTime: 0.2 }),
        part(Easings, { easing: enumEasing.backOut }),
      ],
    },
  ],
});

/** The table with its three seats. */
export const Game = prefab({
  name: 'Game',
  fill: true,
  children: [
    {
      name: 'Table',
      fill: true,
      children: [
        // The first one with the own token shows what the own seat has won.
        SelfGoldTipView,
        SelfBoomTipView,
        // Under the cards, which can be read whatever happens.
        use(RuleEffect, { at: bombsShake('Table') }),
        neighbour(Place.Next, -1, RightPlayerView),
        neighbour(Place.Previous, 1, LeftPlayerView),
        use(RecorderView, { with: [part(UIAdaptation)] }),
        // Their flight crosses the counter.
        use(LastCards, { at: { View: { children: [Score] } } }),
        { name: 'Looker', pos: [395, top(225)], with: [part(UIAdaptation)], children: [CardLooker] },
        ownSeat,
        use(MasterAnim, {
          ...between(0.7, 0, 1320),
          with: [part(MasterAnimView, { targets: panels.map(panel => ref(`${panel}/Master`)) })],
        }),
        use(SpecalAnim, between(0.125, 0, 290)), // where the own hand has just left
        RoundTxt,
        {
          name: 'FinishRedEffect',
          with: [
            part(FinishRedEffect, { nodes: panels.map(panel => ref(panel)) }),
            part(ParticleAnim, { itemPrefab: FinishRedItemView }),
          ],
        },
      ],
    },
    MatchView,
  ],
});
