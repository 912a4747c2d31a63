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
import { ScoreView } from '../table/bidding/callButtons';
import { ScoreJoin } from '../table/bidding/calls';
import { MasterAnimView } from '../table/bidding/landlordMarks';
import { RowsView } from '../table/cards/fitOnTable';
import { SortedCardsView1 } from '../table/cards/ownHand';
import { OutCardsView as Plays } from '../table/plays/playedCards';
import { MatchView as Matching } from '../table/round/matching';
import { FinishRedEffect, ParticleAnim } from '../table/round/redPackets';
import { ShowRound } from '../table/round/roundId';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { ActiveWith, AnimViewGroup, Easings, enumEasing, PlayOnEnable, ScaleAnimView } from '../toolkit';
import { LastCards } from './bottomCards';
import { CardLooker, RecorderView } from './cardCounter';
import { caption, gold } from './letters';
import { SelfBoomTipView, SelfGoldTipView } from './moneyTips';
import { move } from './motion';
import { LeftPlayerView, PlayerView, RightPlayerView } from './nameAndHead';
import { PlayerCardsViewDrag_Sorted } from './ownHand';
import { bombsShake, RuleEffect } from './playEffects';
import { OutCardsView, OwnOutCardsView, OwnShowCardsView, ShowCardsView } from './playedCards';
import {
  CardCountAnimView,
  CardCountView,
  CountDownView,
  MasterAnim,
  ReachTipView,
  SpecalAnim,
  UserOperationTipView,
} from './seats';
import { image } from './shared';
import { between } from './tallScreens';
import { UserOperationView } from './turnButtons';

const hand = 'Table/SelfTokenView/PlayerCardsViewDrag_Sorted';
const calls = 'Table/SelfTokenView/UserOperationView/View/UserOperation/MasterOperations/View';
const captions = (id: Place) => `Table/RuleEffect/CardsTypeView_${['self', 'R', 'L'][id]}`;

/**
 * A seat beside the table. All that belongs to it lies towards the middle, which `inward` tells; its cards lie under
 * the head and grow that way.
 */
const neighbour = (id: Place, inward: number, panel: Prefab): NodeData => {
  const at = (x: number, y: number) => ({ pos: [x * inward, y] as const });
  const rows = { at: { Cards: { ...at(-80, -112), anchor: [0.5 - 0.5 * inward, 1] as const } } };
  return {
    name: `TokenView${id}`,
    ...between(0.8, -450 * inward, 1430),
    with: [part(TokenView, { id }), part(UIAdaptation)],
    children: [
      panel,
      use(CardCountView, { ...at(130, -58), scale: 1.2 }),
      use(CountDownView, at(276, -56)),
      use(OutCardsView, { ...rows, with: [part(Plays, { caption: ref(captions(id)) })] }),
      use(ShowCardsView, rows),
      // Two of the tips come with cards in that place: they take that of the clock.
      use(UserOperationTipView, { ...at(64, -200), at: { Master: at(186, 146), EmptyCard: at(186, 146) } }),
      use(CardCountAnimView, at(204, -54)),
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
    use(CardCountView, between(0.125, -480, 715)),
    use(CountDownView, between(0.125, 0, 825)),
    // The last card leaves the place of the hand to its tip.
    use(UserOperationTipView, {
      ...between(0.25, 0, 760),
      at: { Master: { pos: [-470, 60] }, EmptyCard: { pos: [0, -400], scale: 1.6 } },
    }),
    use(CardCountAnimView, between(0.125, -480, 790)),
    use(ReachTipView, between(0.125, -250, 815)),
    // The buttons to call come with the last card of the deal.
    use(PlayerCardsViewDrag_Sorted, {
      at: {
        AnimView: {
          with: [
            ...['', '-001', '-002'].map(call =>
              part(ScaleAnimView, {
                animNode: ref(`${calls}/MasterOperation${call}/Button`),
                startScale: { x: 0, y: 0 },
                animTime: 0.2,
              }),
            ),
            part(Easings, { easing: enumEasing.backOut }),
          ],
        },
      },
    }),
    use(OwnOutCardsView, {
      ...between(0.25, 0, 915),
      with: [part(Plays, { hand: ref(hand, SortedCardsView1), caption: ref(captions(Place.Own)) })],
    }),
    use(OwnShowCardsView, {
      ...between(0.125, 0, 850),
      with: [part(RowsView, { hand: ref(hand, SortedCardsView1) })],
    }),
    use(UserOperationView, {
      at: {
        'View/SystemOperation/AutoOut': {
          with: [part(ActiveWith, { targetNode: ref('Table/SelfTokenView/UserOperationTipView/EmptyCard') })],
        },
      },
    }),
  ],
};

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
