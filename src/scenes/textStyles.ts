import { hex, Label, type Part, part } from '../engine';

/** Normal text on light backgrounds. */
export const brown = hex('#7a3b12');
/** Secondary text on light backgrounds. */
export const paleBrown = hex('#a9764a');
/** Amounts on light backgrounds. */
export const red = hex('#c42b1a');
/** Normal text on dark backgrounds. */
export const white = hex('#ffffff');
/** Amounts on dark backgrounds. */
export const gold = hex('#ffe9b0');

/** A gold gradient with a dark red outline, for amounts. */
export const moneyStyle = (fontSize: number) =>
  ({
    fontSize,
    font: 'title',
    gradient: ['#fff7c2', '#ffd045', '#f5941d'],
    outline: { color: hex('#8c2407'), width: fontSize * 0.08 },
  }) as const;

/** White text in the title font, as on ribbons and buttons. */
export function caption(text: string, fontSize = 48): Part {
  return part(Label, { text, fontSize, font: 'title', outline: { color: hex('#5e2a08', 150), width: 3 } });
}

/** Markup for a link in a `RichText`. A tap on the link calls `method`. */
export const link = (method: string, text: string) => `<color=#ed5d16><link=${method}>${text}</link></color>`;
