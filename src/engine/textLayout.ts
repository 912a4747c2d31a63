import { drawing, type Font, type Size } from './painter';

/** A piece of text in a single style. `color` is a CSS colour. */
export interface Run {
  readonly text: string;
  readonly font: Font;
  readonly color: string;
  readonly link?: string;
}

/** The part of a run that is on one line. */
export interface LinePart {
  readonly run: Run;
  text: string;
  x: number;
  width: number;
}

export interface Line {
  parts: LinePart[];
  /** Distance from the top of the text to the top of the line. */
  y: number;
  height: number;
}

export interface TextLayout extends Size {
  lines: Line[];
}

/** Matches a unit that is never split across lines: a word or one Chinese character, with its punctuation. */
const UNBREAKABLE = /[（《【“‘]*(?:[!-~\u00a1-\u02af]+|[^\s])[，。！？、；：）》】”’…—%％]*\s*|\s+/gu;

export interface TextStyle {
  /** Maximum width of a line. If 0, lines do not wrap. */
  wrap: number;
  /** If 0, the line height depends on the font sizes in the line. */
  lineHeight: number;
  align: 'left' | 'center' | 'right';
}

export function layoutText(runs: readonly Run[], { wrap, lineHeight, align }: TextStyle): TextLayout {
  const { painter } = drawing;
  const lines: Line[] = [];
  let parts: LinePart[] = [];
  let end = 0;

  const begin = (): void => {
    parts = [];
    lines.push({ parts, y: 0, height: 0 });
    end = 0;
  };
  const place = (text: string, run: Run): void => {
    if (wrap > 0 && end + painter.textWidth(text.trimEnd(), run.font) > wrap) {
      if (end > 0) begin();
      const characters = [...text];
      if (characters.length > 1 && painter.textWidth(text.trimEnd(), run.font) > wrap) {
        for (const character of characters) place(character, run);
        return;
      }
    }
    const width = painter.textWidth(text, run.font);
    const last = parts.at(-1);
    if (last?.run === run) {
      last.text += text;
      last.width += width;
    } else parts.push({ run, text, x: end, width });
    end += width;
  };

  begin();
  for (const run of runs) {
    for (const [n, paragraph] of run.text.split('\n').entries()) {
      if (n > 0) begin();
      if (wrap === 0 || paragraph === '') place(paragraph, run);
      else for (const [unit] of paragraph.matchAll(UNBREAKABLE)) place(unit, run);
    }
  }

  const width = wrap || Math.max(...lines.map(widthOf));
  let height = 0;
  for (const line of lines) {
    const indent = { left: 0, center: 0.5, right: 1 }[align] * (width - widthOf(line));
    for (const part of line.parts) part.x += indent;
    line.height = lineHeight || 1.3 * Math.max(0, ...line.parts.map(part => part.run.font.size));
    line.y = height;
    height += line.height;
  }
  return { lines, width, height };
}

function widthOf(line: Line): number {
  const last = line.parts.at(-1);
  return last ? last.x + last.width : 0;
}

/** `version` increases when a font has loaded. All text is then laid out again. */
export const fonts = { version: 0 };
