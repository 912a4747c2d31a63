import { hex, Label, type Part, part } from '../engine';

/** Of words on cream, quieter ones, and amounts there. */
export const brown = hex('#7a3b12');
export const paleBrown = hex('#a9764a');
export const red = hex('#c42b1a');
/** Of words on dark ground, and amounts there. */
export const white = hex('#ffffff');
export const gold = hex('#ffe9b0');

/** The gold of amounts: light above, deep below, with a dark red rim. */
export const moneyStyle = (fontSize: number) =>
  ({
    fontSize,
    font: 'title',
    gradient: ['#fff7c2', '#ffd045', '#f5941d'],
    outline: { color: hex('#8c2407'), width: fontSize * 0.08 },
  }) as const;

/** White letters of the title face, as on ribbons and buttons. */
export function caption(text: string, fontSize = 48): Part {
  return part(Label, { text, fontSize, font: 'title', outline: { color: hex('#5e2a08', 150), width: 3 } });
}

/** Words in a `RichText` that call a method when they are touched. */
export const link = (method: string, text: string) => `<color=#ed5d16><link=${method}>${text}</link></color>`;
