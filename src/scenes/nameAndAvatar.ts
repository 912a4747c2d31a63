import {
  hex,
  Label,
  type NodeData,
  type Part,
  type Prefab,
  part,
  picture,
  prefab,
  ref,
  Sprite,
  use,
} from '../engine';
import { MasterView, MasterViewJoinIn } from '../table/bidding/landlordMarks';
import { PlayerUserInfo, UserView as User, UserViewJoin } from '../table/seats/nameAndAvatar';
import { PlayerAnimView, PlayerView as Seat } from '../table/seats/players';
import { ActivableView, AlphaAnimView } from '../toolkit';
import { GoldTipView } from './moneyTips';
import { WithDrawTipView } from './seatTotals';
import { image } from './shared';
import { gold, white } from './textStyles';

const defaultAvatar = picture('ui/icon/farmer@147');

/** A gold frame with a default avatar. Downloaded avatars are scaled to the size of the default avatar. */
export const avatar = (name: string, more: NodeData = {}): NodeData => ({
  name,
  ...more,
  children: [
    {
      name: 'Round',
      children: [
        image('ui/round', { size: [147, 147], color: hex('#f3d9a4') }),
        {
          name: 'headImg',
          size: [147, 147],
          with: [part(Sprite, { picture: defaultAvatar, round: true })],
        },
      ],
    },
    image('ui/ring', { name: 'Ring' }),
  ],
});

/** The player's avatar. The default avatar only appears if loading fails. */
export const ownAvatar = (name: string, more: NodeData = {}) =>
  use(prefab(avatar(name, more)), {
    at: { 'Round/headImg': { with: [part(Sprite, { picture: undefined, fallback: defaultAvatar })] } },
  });

const user = part(User, {
  nameTxt: ref('Name/nameTxt', Label),
  headImg: ref('Head/Round/headImg', Sprite),
  moneyTxt: ref('Money/moneyTxt', Label),
});

/** Positions and sizes in the player's panel. */
const measures = {
  nameY: -96.566,
  moneyY: -144.023,
  plateScale: 0.81,
  coinScale: 0.802,
  coinX: -66.928,
  fontSize: 28,
};

/** The player's panel, with the name and the balance below the avatar. */
const UserView = prefab({
  name: 'UserView',
  with: [
    user,
    part(PlayerUserInfo, {
      nameNode: ref('Name'),
      moneyNode: ref('Money'),
      moneyBg: ref('Money/bg'),
      moneyHead: ref('Money/icon'),
      moneyTxt: ref('Money/moneyTxt', Label),
      measures,
    }),
    part(UserViewJoin),
  ],
  children: [
    ownAvatar('Head'),
    {
      name: 'Name',
      pos: [0, measures.nameY],
      children: [{ name: 'nameTxt', with: [part(Label, { fontSize: 28, color: white })] }],
    },
    {
      name: 'Money',
      pos: [0, measures.moneyY],
      children: [
        image('ui/strip', { name: 'bg', size: [196, 52], scale: measures.plateScale }),
        image('ui/icon/coin@56', { name: 'icon', pos: [measures.coinX, 0], scale: measures.coinScale }),
        {
          name: 'moneyTxt',
          pos: [12, 0],
          with: [part(Label, { fontSize: measures.fontSize, color: gold, maxWidth: 108 })],
        },
      ],
    },
  ],
});

/** The panel of another player. Name and balance are beside the avatar, because the cards are below it. */
const neighbourView = (name: string, inward: number) => {
  const text = (name: string, x: number, label: Part): NodeData => ({
    name,
    pos: [x * inward, 0],
    anchor: [0.5 - 0.5 * inward, 0.5],
    with: [label],
  });
  return prefab({
    name,
    with: [user],
    children: [
      image('ui/strip', { name: 'Plate', pos: [144 * inward, 36], size: [288, 92] }),
      avatar('Head'),
      {
        name: 'Name',
        pos: [0, 57],
        children: [text('nameTxt', 98, part(Label, { fontSize: 30, color: white }))],
      },
      {
        name: 'Money',
        pos: [0, 15],
        children: [
          image('ui/icon/coin@56', { name: 'icon', pos: [113 * inward, 0], scale: 0.6 }),
          text('moneyTxt', 136, part(Label, { fontSize: 30, bold: true, color: gold, maxWidth: 140 })),
        ],
      },
    ],
  });
};

/** The crown that marks the landlord's seat. */
const Master = (inward: number) =>
  prefab({
    name: 'Master',
    pos: [54 * inward, 64],
    with: [part(MasterView), part(ActivableView, { viewNode: ref('Pic') }), part(MasterViewJoinIn)],
    children: [image('ui/icon/crown@80', { name: 'Pic', active: false, angle: -18 * inward })],
  });

/** The panel of a seat. `inward` is 1 on the left side of the table and -1 on the right side. */
const playerView = (view: Prefab, inward: number) =>
  prefab({
    name: 'PlayerView',
    size: [160, 160],
    with: [part(Sprite), part(Seat), part(PlayerAnimView, { fadeTime: 0.3 }), part(AlphaAnimView)],
    children: [
      view,
      Master(inward),
      use(WithDrawTipView, { pos: [0, -60] }),
      use(GoldTipView, { pos: [50 * inward, 0] }),
    ],
  });

export const PlayerView = playerView(UserView, 1);
export const LeftPlayerView = playerView(neighbourView('UserView_L', 1), 1);
export const RightPlayerView = playerView(neighbourView('UserView_R', -1), -1);
