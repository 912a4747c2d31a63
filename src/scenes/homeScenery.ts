import { bottom, type Clip, ClipPlayer, GrowWithScreen, type NodeData, part, prefab } from '../engine';
import { UIAdaptation } from '../host';
import { move } from './motion';
import { image } from './shared';

// The illustration on the home panel.

/** A fan of high cards behind the pictures of the three players. Tall screens show more of the fan. */
const fan: NodeData = {
  name: 'Fan',
  pos: [0, bottom(920, 0.66)],
  with: [part(GrowWithScreen), part(UIAdaptation)],
  children: [
    image('ui/glow', { name: 'Glow', scale: 2.8, opacity: 130 }),
    image('ui/fan', { name: 'Cards' }),
  ],
};

const breathe: Clip = {
  length: 3,
  tracks: [move('Landlord', [0, 0, 0, 'sineInOut'], [1.5, 0, 8, 'sineInOut'], [3, 0, 0])],
};

/** The three players behind the start button. */
const players: NodeData = {
  name: 'Players',
  pos: [0, bottom(522, 0.272)],
  with: [part(GrowWithScreen), part(ClipPlayer, { clips: { breathe }, autoplay: 'breathe', loop: true })],
  children: [
    image('ui/icon/woman-farmer@350', { name: 'Left', pos: [-216, 0], anchor: [0.5, 0] }),
    image('ui/icon/farmer@350', { name: 'Right', pos: [216, 0], anchor: [0.5, 0] }),
    { name: 'Landlord', children: [image('ui/icon/person-with-skullcap@420', { anchor: [0.5, 0] })] },
  ],
};

const edge: NodeData = image('ui/edge', {
  name: 'Edge',
  pos: [0, bottom(0)],
  anchor: [0.5, 0],
  with: [part(GrowWithScreen)],
});

const object = (x: number, y: number, angle: number, path: string, scale = 1): NodeData =>
  image(path, { pos: [x, bottom(y, 0.224)], scale, angle });

/** Small objects on the table, such as a teapot. */
const objects: NodeData = {
  name: 'Objects',
  fill: true,
  children: [
    object(-448, 452, 0, 'ui/icon/teapot@160'),
    object(-410, 380, 0, 'ui/icon/teacup-without-handle@90'),
    object(462, 462, -12, 'ui/icon/red-envelope@200', 0.6),
    object(408, 398, 14, 'ui/icon/coin@90', 0.8),
    object(478, 384, -14, 'ui/icon/coin@90', 0.7),
  ],
};

export const Welcome = prefab({ name: 'Welcome', fill: true, children: [fan, players, edge, objects] });
