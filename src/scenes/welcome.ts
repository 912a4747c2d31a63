import { bottom, type Clip, ClipPlayer, type NodeData, part, prefab } from '../engine';
import { move } from './motion';
import { image } from './shared';

// What makes the home panel a place to be.

/** The hand that everyone would like to have. */
const fan: NodeData = {
  name: 'Fan',
  pos: [0, 150],
  children: [
    image('ui/glow', { name: 'Glow', scale: 2.2, opacity: 150 }),
    image('ui/fan', { name: 'Cards', pos: [0, -47] }),
  ],
};

const breathe: Clip = {
  length: 3,
  tracks: [move('Landlord', [0, 0, 0, 'sineInOut'], [1.5, 0, 8, 'sineInOut'], [3, 0, 0])],
};

/** The three players, looking over the start button. */
const players: NodeData = {
  name: 'Players',
  pos: [0, bottom(522)],
  with: [part(ClipPlayer, { clips: { breathe }, autoplay: 'breathe', loop: true })],
  children: [
    image('ui/icon/woman-farmer@298', { name: 'Left', pos: [-176, 0], anchor: [0.5, 0] }),
    image('ui/icon/farmer@300', { name: 'Right', pos: [176, 0], anchor: [0.5, 0] }),
    { name: 'Landlord', children: [image('ui/icon/person-with-skullcap@360', { anchor: [0.5, 0] })] },
  ],
};

/** The edge of the table at which they sit. */
const edge: NodeData = image('ui/edge', { name: 'Edge', pos: [0, bottom(0)], anchor: [0.5, 0] });

const thing = (x: number, y: number, angle: number, path: string, scale = 1): NodeData =>
  image(path, { pos: [x, bottom(y)], scale, angle });

/** What lies before them. */
const treats: NodeData = {
  name: 'Treats',
  fill: true,
  children: [
    thing(-385, 190, 0, 'ui/icon/teapot@190'),
    thing(-235, 130, 0, 'ui/icon/teacup-without-handle@120'),
    thing(400, 215, -12, 'ui/icon/red-envelope@200', 0.7),
    thing(330, 130, 14, 'ui/icon/coin@90'),
    thing(250, 175, -8, 'ui/icon/coin@90', 0.9),
    thing(445, 110, -14, 'ui/icon/coin@90', 0.85),
  ],
};

export const Welcome = prefab({ name: 'Welcome', fill: true, children: [fan, players, edge, treats] });
