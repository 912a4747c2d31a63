import {
  bottom,
  type Clip,
  ClipPlayer,
  type NodeData,
  type Picture,
  part,
  picture,
  prefab,
  Sprite,
} from '../engine';

// What makes the home panel a place to be.

const shows = (what: Picture) => ({ with: [part(Sprite, { picture: what })] });

/** The hand that everyone would like to have. */
const fan: NodeData = {
  name: 'Fan',
  pos: [0, 150],
  kids: [
    { name: 'Glow', scale: 2.2, opacity: 150, ...shows(picture('ui/glow')) },
    { name: 'Cards', pos: [0, -47], ...shows(picture('ui/fan')) },
  ],
};

const breathe = (node: string, from: number): Clip['tracks'] => [
  {
    node,
    set: 'position',
    keys: [0, 1, 2, 3, 4].map(i => [1.5 * i, { x: from, y: i % 2 ? 8 : 0 }, 'sineInOut']),
  },
];

/** The three players, looking over the start button. */
const players: NodeData = {
  name: 'Players',
  pos: [0, bottom(522)],
  with: [
    part(ClipPlayer, {
      clips: { breathe: { length: 6, tracks: breathe('Landlord', 0) } },
      first: 'breathe',
      loop: true,
    }),
  ],
  kids: [
    { name: 'Left', pos: [-176, 0], anchor: [0.5, 0], ...shows(picture('ui/icon/woman-farmer@298')) },
    { name: 'Right', pos: [176, 0], anchor: [0.5, 0], ...shows(picture('ui/icon/farmer@300')) },
    {
      name: 'Landlord',
      kids: [{ anchor: [0.5, 0], ...shows(picture('ui/icon/person-with-skullcap@360')) }],
    },
  ],
};

/** The edge of the table at which they sit. */
const edge: NodeData = { name: 'Edge', pos: [0, bottom(0)], anchor: [0.5, 0], ...shows(picture('ui/edge')) };

const thing = (x: number, y: number, angle: number, path: string, scale = 1): NodeData => ({
  pos: [x, bottom(y)],
  angle,
  scale,
  ...shows(picture(path)),
});

/** What lies before them. */
const treats: NodeData = {
  name: 'Treats',
  fill: true,
  kids: [
    thing(-385, 190, 0, 'ui/icon/teapot@190'),
    thing(-235, 130, 0, 'ui/icon/teacup-without-handle@120'),
    thing(400, 215, -12, 'ui/icon/red-envelope@200', 0.7),
    thing(330, 130, 14, 'ui/icon/coin@90'),
    thing(250, 175, -8, 'ui/icon/coin@90', 0.9),
    thing(445, 110, -14, 'ui/icon/coin@90', 0.85),
  ],
};

export const Welcome = prefab({ name: 'Welcome', fill: true, kids: [fan, players, edge, treats] });
