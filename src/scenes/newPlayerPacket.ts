/*
 * Builds the window in which a new player receives a red packet. The content has two appearances,
 * `state0` with a packet and `state1` with ingots, which share the same clips, rays and sheet of
 * paper. The amount, the stars, the flash and the button exist once and lie over both.
 * `GuideRedPacketView` gets references to the button, the flash, the amount and the flying coins.
 */
import { type Clip, ClipPlayer, Label, type NodeData, type Part, part, prefab, ref, use } from '../engine';
import { ViewVaryBaseCom } from '../hall/lobby/appearance';
import { goldAnim } from '../hall/rewards/flyingCoins';
import { GuideRedPacketPopUp } from '../hall/rewards/interfaces';
import {
  AnimGroupEnum,
  DelayActive,
  GuideRedPacketSpinePlay,
  GuideRedPacketView,
} from '../hall/rewards/newPlayerPacket';
import { PopupOf } from '../toolkit';
import { button } from './buttons';
import { GoldAnim } from './flyingCoins';
import { fade, grow, move, turn } from './motion';
import { image } from './shared';
import { moneyStyle, paleBrown } from './textStyles';
import { FadePopUpView } from './windows';

/** Turns the twelve rays by 30 degrees, the angle between two rays, so that the clip can loop seamlessly. */
const turning: Clip = { length: 3, tracks: [turn('Rays', [0, 0], [3, 30])] };

/** The packet pops up. Then a sheet of paper rises out of the packet. */
const opening: Clip = {
  length: 1.2,
  tracks: [
    grow('Holder', [0, 0.2, 'backOut'], [0.4, 1]),
    move('Holder/Letter', [0.5, 0, 0, 'backOut'], [1.1, 0, 310]),
    turn('Rays', [0, -60], [1.2, 0, 'quadOut']),
  ],
};

/**
 * The clips find their nodes by name, so `Rays` and `Holder` must keep their names, and `children`
 * must contain a node called `Letter`.
 */
const appearance = (
  name: string,
  animGroup: AnimGroupEnum,
  player: Part,
  children: readonly NodeData[],
): NodeData => ({
  name,
  with: [player, part(GuideRedPacketSpinePlay, { animGroup })],
  children: [
    image('ui/glow', { name: 'Glow', pos: [0, 200], scale: 3 }),
    image('ui/rays', { name: 'Rays', pos: [0, 200], scale: 1.8 }),
    { name: 'Holder', pos: [0, -30], children },
  ],
});

/**
 * Starts at the origin of `Holder`, and `opening` raises it to y = 310.
 */
const letter: NodeData = image('ui/panel', {
  name: 'Letter',
  size: [540, 520],
  children: [
    {
      name: 'Title',
      pos: [0, 196],
      with: [part(Label, { text: '新人现金（元）', fontSize: 40, color: paleBrown })],
    },
  ],
});

/**
 * The order of the pictures matters: the sheet lies between back and front, so it seems to rise
 * out of the packet.
 */
const packet = appearance(
  'state0',
  AnimGroupEnum.One,
  part(ClipPlayer, { clips: { hongbao_chuxian: opening, hongbao_daiji: turning } }),
  [image('ui/packet/back', { name: 'Back' }), letter, image('ui/packet/front', { name: 'Front' })],
);

/**
 * The board comes after the sheet and hides its lower part, and the ingots come last, on top of
 * the board.
 */
const coins = appearance(
  'state1',
  AnimGroupEnum.Two,
  part(ClipPlayer, { clips: { jinbi_chuxian: opening, jinbi_daiji: turning } }),
  [
    letter,
    image('ui/board', { name: 'Board', pos: [0, -104], size: [640, 612] }),
    ...[
      [0, 90],
      [-110, -10],
      [110, -10],
    ].map(([x = 0, y = 0]) => image('ui/ingot', { pos: [x, y], scale: 1.5 })),
  ],
);

/** A flash of light behind the button that the player has pressed. */
const flash: Clip = {
  length: 0.8,
  tracks: [grow('.', [0, 0.5, 'quadOut'], [0.8, 4]), fade('.', [0, 255, 'quadIn'], [0.8, 0])],
};

/**
 * Starts and ends at scale 0, so the loop has no visible jump.
 */
const twinkle: Clip = { length: 1.6, tracks: [grow('.', [0, 0, 'sineOut'], [0.8, 1, 'sineIn'], [1.6, 0])] };

/**
 * The name must match a reference in the `ndList` of `DelayActive`.
 */
const star = (name: string, x: number, y: number) =>
  image('ui/star', {
    name,
    pos: [x, y],
    with: [part(ClipPlayer, { clips: { twinkle }, autoplay: 'twinkle', loop: true })],
  });

/**
 * The amount is not a child of the sheet and does not move with it. The sheet comes to rest at y =
 * -30 + 310 = 280, so the amount at 360 is 80 above its centre. `Flash` has the same position as
 * the button and comes before it, so that the light stays behind the button.
 */
const guideRedPacket = prefab({
  name: 'guideRedPacket',
  size: [760, 960],
  with: [
    part(GuideRedPacketView, {
      click1: ref('getRewardBtn'),
      clickSpineEffect: ref('Flash', ClipPlayer),
      numNumber: ref('numLabel', Label),
      goldAnimCom: ref('goldAnim', goldAnim),
      largest: 1.2,
      times: { wait: 1.2, grow: 0.3, settle: 0.1, leave: 1.7 },
    }),
    part(DelayActive, { ndList: [ref('Left'), ref('Right')] }),
    part(ViewVaryBaseCom, { ndList: [ref('state0'), ref('state1')] }),
  ],
  children: [
    packet,
    coins,
    { name: 'numLabel', pos: [0, 360], with: [part(Label, { ...moneyStyle(150), maxWidth: 460 })] },
    star('Left', -300, 420),
    star('Right', 320, 240),
    image('ui/glow', {
      name: 'Flash',
      pos: [0, -330],
      with: [part(ClipPlayer, { clips: { flash }, autoplay: 'flash' })],
    }),
    button('getRewardBtn', 'orange', '开心收下', { pos: [0, -330], size: [430, 135] }),
    use(GoldAnim, { name: 'goldAnim' }),
  ],
});

/** The red packet for new players. The window has no close button, so the player has to accept the money. */
export const RedPacket = prefab(
  use(FadePopUpView, {
    name: 'guideRedPacketPopUp',
    with: [part(PopupOf, { type: GuideRedPacketPopUp })],
    at: {
      'View/Anim/CloseBtn': { active: false },
      'View/Anim/Node': {
        children: [image('ui/word/新人红包@130', { name: 'Title', pos: [0, 648] }), guideRedPacket],
      },
    },
  }),
);
