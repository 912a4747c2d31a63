import {
  bottom,
  type Clip,
  ClipPlayer,
  hex,
  Label,
  type NodeData,
  type Prefab,
  part,
  prefab,
  ref,
  top,
  use,
} from '../engine';
import { UIAdaptation } from '../host';
import { MasterAnimView } from '../table/bidding/landlord';
import { ScoreJoin, ScoreView } from '../table/bidding/scores';
import { MatchView as Matching } from '../table/round/matching';
import { FinishRedEffect, ParticleAnim } from '../table/round/redPackets';
import { ShowRound } from '../table/round/roundId';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { AnimViewGroup, Easings, enumEasing, PlayOnEnable, ScaleAnimView } from '../toolkit';
import { LastCards } from './bottomCards';
import { CardLooker, RecorderView } from './cardCounter';
import { SelfBoomTipView, SelfGoldTipView } from './moneyTips';
import { move } from './motion';
import { PlayerCardsViewDrag_Sorted } from './ownHand';
import { bombsShake, RuleEffect } from './playEffects';
import { LeftPlayerView, PlayerView, RightPlayerView } from './players';
import { OutCardsView, OwnOutCardsView, OwnShowCardsView, ShowCardsView } from './plays';
import {
  CardCountAnimView,
  CardCountView,
  CountDownView,
  MasterAnim,
  ReachTipView,
  SpecalAnim,
  UserOperationTipView,
} from './seats';
import { caption, gold, image } from './shared';
import { UserOperationView } from './turnButtons';

/** A seat beside the table. All that belongs to it lies towards the middle, which `inward` tells. */
const neighbour = (id: Place, inward: number, panel: Prefab): NodeData => {
  const at = (x: number, y: number) => ({ pos: [x * inward, y] as const });
  return {
    name: `TokenView${id}`,
    pos: [-450 * inward, top(490)],
    with: [part(TokenView, { id }), part(UIAdaptation)],
    children: [
      panel,
      use(CardCountView, at(125, -45)),
      use(CountDownView, at(125, 45)),
      use(OutCardsView, at(255, -215)),
      use(ShowCardsView, at(255, -215)),
      use(UserOperationTipView, at(162, -115)),
      use(CardCountAnimView, at(125, -45)),
      use(ReachTipView, at(0, 40)),
    ],
  };
};

const ownSeat: NodeData = {
  name: 'SelfTokenView',
  fill: true,
  with: [part(TokenView, { id: Place.Own })],
  children: [
    use(PlayerView, { pos: [-450, top(130)] }),
    use(CardCountView, { pos: [-480, bottom(715)] }),
    use(OwnOutCardsView, { pos: [0, bottom(930)] }),
    use(OwnShowCardsView, { pos: [0, bottom(930)] }),
    use(CountDownView, { pos: [0, bottom(825)] }),
    use(UserOperationTipView, { pos: [0, bottom(815)] }),
    use(CardCountAnimView, { pos: [-480, bottom(715)] }),
    use(ReachTipView, { pos: [-250, bottom(815)] }),
    PlayerCardsViewDrag_Sorted,
    UserOperationView,
  ],
};

/** What the round is worth, before the small bottom cards. */
const Score = prefab({
  name: 'Score',
  pos: [314, top(215)],
  with: [part(ScoreView, { scoreTxt: ref('scoreTxt', Label) }), part(ScoreJoin)],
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
      [0.2 * (i + 1), 64 * i, 0, 'quadOut'],
      [0.2 * (i + 1) + 0.2, 64 * i, 34, 'quadIn'],
      [0.2 * (i + 1) + 0.4, 64 * i, 0],
    ),
  ),
};

const MatchView = prefab({
  name: 'MatchView',
  with: [part(Matching, { viewNode: ref('View') })],
  children: [
    image('ui/tip', {
      name: 'View',
      active: false,
      size: [460, 250],
      with: [part(AnimViewGroup, { animParentNode: ref('AnimView') }), part(PlayOnEnable)],
      children: [
        {
          name: 'Cards',
          pos: [0, 34],
          with: [part(ClipPlayer, { clips: { hop }, autoplay: 'hop', loop: true })],
          children: cards.map(i => image('cards/back', { name: `Card${i + 1}`, size: [56, 76] })),
        },
        { name: 'Text', pos: [0, -66], with: [caption('Matching....', 44)] },
      ],
    }),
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
        neighbour(Place.Next, -1, RightPlayerView),
        neighbour(Place.Previous, 1, LeftPlayerView),
        use(RecorderView, { with: [part(UIAdaptation)] }),
        // Their flight crosses the counter.
        use(LastCards, { with: [part(UIAdaptation)], at: { View: { children: [Score] } } }),
        { name: 'Looker', pos: [395, top(225)], with: [part(UIAdaptation)], children: [CardLooker] },
        ownSeat,
        use(RuleEffect, { at: bombsShake('Table') }),
        use(MasterAnim, {
          pos: [0, 150],
          with: [part(MasterAnimView, { targets: panels.map(panel => ref(`${panel}/Master`)) })],
        }),
        use(SpecalAnim, { pos: [0, 60] }),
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
