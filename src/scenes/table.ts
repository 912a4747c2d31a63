import { bottom, hex, Label, part, prefab, ref, top, use } from '../engine';
import { UIAdaptation } from '../host';
import { ScoreView } from '../table/bidding/bidButtons';
import { ScoreJoin } from '../table/bidding/bids';
import { MasterAnimView } from '../table/bidding/landlordMarks';
import { ShowRound } from '../table/round/roundId';
import { Place } from '../table/seats/interfaces';
import { LastCards } from './bottomCards';
import { RecorderView } from './cardCounter';
import { CardLooker } from './cardLooker';
import { MasterAnim } from './landlordMarks';
import { MatchView } from './matching';
import { SelfGoldTipView } from './moneyTips';
import { LeftPlayerView, RightPlayerView } from './nameAndAvatar';
import { bombsShake, RuleEffect } from './playEffects';
import { neighbour, ownSeat } from './seats';
import { image } from './shared';
import { SpecalAnim } from './spring';
import { gold } from './textStyles';

/** The base score, at the top of the table. */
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

const panels = ['TokenView1', 'TokenView2', 'SelfTokenView'].map(seat => `Table/${seat}/PlayerView`);

/** The table with three seats. */
export const Game = prefab({
  name: 'Game',
  fill: true,
  children: [
    {
      name: 'Table',
      fill: true,
      children: [
        // This view must come before `ownSeat`. Otherwise, the game would use the smaller one in `ownSeat`.
        SelfGoldTipView,
        // The effects are drawn behind the cards, so that the cards stay readable.
        use(RuleEffect, { at: bombsShake('Table') }),
        neighbour(Place.Next, -1, RightPlayerView),
        neighbour(Place.Previous, 1, LeftPlayerView),
        use(RecorderView, { with: [part(UIAdaptation)] }),
        // `LastCards` comes after `RecorderView`, so that the flying cards are drawn on top of the card
        // counter.
        use(LastCards, { at: { View: { children: [Score] } } }),
        { name: 'Looker', pos: [395, top(225)], with: [part(UIAdaptation)], children: [CardLooker] },
        ownSeat,
        use(MasterAnim, {
          pos: [0, bottom(1320, 0.7)],
          with: [part(MasterAnimView, { targets: panels.map(panel => ref(`${panel}/Master`)) })],
        }),
        use(SpecalAnim, { pos: [0, bottom(290, 0.125)] }), // at the position of the player's hand
        RoundTxt,
      ],
    },
    MatchView,
  ],
});
