// Unused: the names of card images and of seats.

export const GameResourceDefinition = {
  CARD_COLOR_SPADES: 'Spades',
  CARD_COLOR_HEARTS: 'Hearts',
  CARD_COLOR_FLOWERS: 'Flowers',
  CARD_COLOR_BOXS: 'Boxs',
  CARD_BACKGROUND: 'card_z',
  CARD_BACK_COLOR: 'card_f',
} as const;

export enum RoleDirctions {
  INVALID = -1,
  CENTER,
  LEFT,
  RIGHT,
  CENTER_ON,
  CENTER_FEN,
}
