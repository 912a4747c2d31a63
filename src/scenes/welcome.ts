import {
  bottom,
  type Clip,
  ClipPlayer,
  hex,
  MaskShape,
  type NodeData,
  type Picture,
  part,
  picture,
  prefab,
  Sprite,
  type Use,
  use,
} from '../engine';
import { CardView } from './cards';

// What makes the home panel a place to be.

const shows = (what: Picture) => ({ with: [part(Sprite, { picture: what })] });

const card = (value: string, suit: string): Use =>
  use(CardView, {
    at: {
      num: shows(picture(`cards/number/${value}`)),
      'Layout/Normal/suit': shows(picture(`cards/color/${suit}`)),
      'Layout/Normal/big': shows(picture(`cards/color/${suit}`)),
    },
  });

const joker = (value: string, figure: string): Use =>
  use(CardView, {
    at: {
      num: shows(picture(`cards/number/${value}`)),
      'Layout/Normal': { active: false },
      'Layout/Specal': { active: true },
      'Layout/Specal/figure': shows(picture(`cards/color/${figure}`)),
    },
  });

const best = [
  joker('JOKER黑色', '大王'),
  joker('JOKER红色', '小王'),
  card('2黑色', '黑'),
  card('2红色', '红'),
  card('A黑色', '梅'),
];

/** The hand that everyone would like to have. */
const fan: NodeData = {
  name: 'Fan',
  pos: [0, 150],
  kids: [
    { name: 'Glow', scale: 2.2, opacity: 150, with: [part(Sprite, { picture: picture('ui/glow') })] },
    ...best.map((each, i) => {
      const turn = 15 * (2 - i);
      const radians = (turn * Math.PI) / 180;
      return {
        name: `Card${i}`,
        pos: [-420 * Math.sin(radians), 420 * (Math.cos(radians) - 1)] as const,
        angle: turn,
        kids: [each],
      };
    }),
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
    { name: 'Left', pos: [-200, 0], anchor: [0.5, 0], ...shows(picture('ui/icon/woman-farmer@300')) },
    { name: 'Right', pos: [200, 0], anchor: [0.5, 0], ...shows(picture('ui/icon/farmer@300')) },
    {
      name: 'Landlord',
      kids: [{ anchor: [0.5, 0], ...shows(picture('ui/icon/person-with-skullcap@360')) }],
    },
  ],
};

const ellipse = (name: string, width: number, height: number, cloth: NodeData): NodeData => ({
  name,
  size: [width, height],
  with: [part(MaskShape, { shape: 'ellipse' })],
  kids: [cloth],
});

/** The edge of the table at which they sit. */
const edge: NodeData = {
  name: 'Edge',
  pos: [0, bottom(0)],
  kids: [
    ellipse('Wood', 1900, 1160, {
      size: [1080, 600],
      pos: [0, 300],
      with: [part(Sprite, { picture: picture('ui/dot'), stretch: true, color: hex('#c58a45') })],
    }),
    ellipse('Cloth', 1860, 1116, {
      pos: [0, 700],
      with: [part(Sprite, { picture: picture('ui/table'), color: hex('#c4d8cd') })],
    }),
  ],
};

const thing = (x: number, y: number, angle: number, path: string): NodeData => ({
  pos: [x, bottom(y)],
  angle,
  with: [part(Sprite, { picture: picture(path) })],
});

/** What lies before them. */
const treats: NodeData = {
  name: 'Treats',
  fill: true,
  kids: [
    thing(-385, 190, 0, 'ui/icon/teapot@190'),
    thing(-235, 130, 0, 'ui/icon/teacup-without-handle@120'),
    thing(400, 215, -12, 'ui/icon/red-envelope@140'),
    thing(330, 130, 14, 'ui/icon/coin@90'),
    thing(250, 175, -8, 'ui/icon/coin@80'),
    thing(445, 110, -14, 'ui/icon/coin@76'),
  ],
};

export const Welcome = prefab({ name: 'Welcome', fill: true, kids: [fan, players, edge, treats] });
