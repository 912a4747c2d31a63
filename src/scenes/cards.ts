import { type NodeData, part, prefab, ref, Sprite, use } from '../engine';
import { MasterView } from '../table/bidding/landlordMarks';
import { CourtCardView } from '../table/cards/courtCards';
import { CardLayout } from '../table/cards/interfaces';
import { ActivableView } from '../toolkit';
import { image, stateView } from './shared';

export const size = [200, 270] as const;

/** One layout for jokers and one for other cards. `path` is the path of the parent node, such as `Front/`. */
export const layouts = (path: string, normal: readonly NodeData[], joker: readonly NodeData[]): NodeData => ({
  name: 'Layout',
  with: [
    stateView({
      [CardLayout.Normal]: `${path}Layout/Normal`,
      [CardLayout.Joker]: `${path}Layout/Specal`,
    }),
  ],
  children: [
    { name: 'Normal', children: normal },
    { name: 'Specal', active: false, children: joker },
  ],
});

/** An empty area on a card for an image, such as the suit symbol. */
export const print = (name: string, x: number, y: number, width: number, height: number): NodeData => ({
  name,
  pos: [x, y],
  size: [width, height],
  with: [part(Sprite, { stretch: true })],
});

/**
 * The front of a card. `path` is the path of the parent node, such as `Front/`. `overlays` cover the
 * background of the card, but not the rank and the suit.
 */
export const face = (path: string, ...overlays: NodeData[]): readonly NodeData[] => [
  image('cards/face', { name: 'bg' }),
  ...overlays,
  { name: 'num', pos: [-92, 127], anchor: [0, 1], with: [part(Sprite)] },
  layouts(
    path,
    [
      // On a J, Q or K, `CourtCardView` shows this image instead of `big`.
      { ...print('person', 38, -74, 103, 110), active: false },
      print('suit', -64, 40, 44, 44),
      print('big', 35, -69, 100, 100),
    ],
    [print('figure', 38, -20, 110, 180)],
  ),
];

export const faceView = (path: string) =>
  part(CourtCardView, {
    numTxt: ref(`${path}num`, Sprite),
    big: ref(`${path}Layout/Normal/big`, Sprite),
    person: ref(`${path}Layout/Normal/person`, Sprite),
    colors: ['Normal/suit', 'Normal/big', 'Specal/figure'].map(at => ref(`${path}Layout/${at}`, Sprite)),
  });

/** The landlord's badge on a card. */
export const badge: NodeData = image('ui/icon/crown@64', {
  name: 'MasterView',
  active: false,
  pos: [55, 95],
});
export const badgeView = (path: string) => [part(MasterView), part(ActivableView, { viewNode: ref(path) })];

export const CardView = prefab({ name: 'CardView', size, with: [faceView('')], children: face('') });

/** A card on the table. */
export const Card = prefab(use(CardView, { name: 'Card', with: badgeView('MasterView'), children: [badge] }));
