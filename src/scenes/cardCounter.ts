import { Button, hex, Label, type NodeData, part, prefab, ref, top, use } from '../engine';
import { RecorderButtonView } from '../hall/gifts/cardCounters';
import { RecorderView as Counter, RecorderComp, RecorderItemView } from '../table/cards/cardCounter';
import { CountState } from '../table/cards/interfaces';
import { image, stateView } from './shared';
import { brown, red, white } from './textStyles';

const CELL = 60;
/** Column headings, from the highest card to the lowest. The server numbers these columns from 17 to 3. */
const ranks = ['大王', '小王', '2', 'A', 'K', 'Q', 'J', '10', '9', '8', '7', '6', '5', '4', '3'];
const column = (i: number) => (i - (ranks.length - 1) / 2) * CELL;

const number = (name: string, colour: string, active = false): NodeData => ({
  name,
  active,
  with: [part(Label, { text: '0', fontSize: 34, bold: true, color: hex(colour) })],
});

/** The number of unseen cards of one rank. Four is red, zero is grey, and other numbers are brown. */
export const RecorderItem = prefab({
  name: 'RecorderItem',
  with: [
    part(RecorderItemView, { countLabs: [ref('brown', Label), ref('red', Label), ref('grey', Label)] }),
    stateView({
      [CountState.Some]: 'brown',
      [CountState.AllFour]: 'red',
      [CountState.None]: 'grey',
    }),
  ],
  children: [number('brown', '#7a3b12', true), number('red', '#c42b1a'), number('grey', '#b3a68f')],
});

const Panel = prefab(
  image('ui/panel/inner', {
    name: 'RecorderPrefab',
    size: [900, 96],
    children: [
      ...ranks.map((text, i) => ({
        name: text,
        pos: [column(i), 22] as const,
        with: [part(Label, { text, fontSize: text.length > 1 && i < 2 ? 24 : 32, color: brown })],
      })),
      {
        name: 'Cells',
        pos: [0, -20],
        children: ranks.map((_, i) =>
          use(RecorderItem, {
            name: `${17 - i}`,
            pos: [column(i), 0],
            with: [part(RecorderItemView, { point: 17 - i })],
          }),
        ),
      },
    ],
  }),
);

/** A small number in the corner of a button. */
export const badge = (label: string, text: string): NodeData =>
  image('ui/round', {
    name: 'Count',
    pos: [-26, -26],
    size: [40, 34],
    color: red,
    children: [
      { name: label, with: [part(Label, { text, fontSize: 26, bold: true, color: white, maxWidth: 32 })] },
    ],
  });

/** The card counter, with the button that opens and closes it. */
export const RecorderView = prefab({
  name: 'RecorderView',
  fill: true,
  with: [part(Counter, { recorderNode: ref('Panel') })],
  children: [
    image('ui/icon/abacus@76', {
      name: 'Btn',
      pos: [475, top(225)],
      with: [
        part(Button),
        part(RecorderComp, { openBtn: ref('Btn', Button) }),
        part(RecorderButtonView, { countLab: ref('Btn/Count/countLab', Label) }),
      ],
      children: [badge('countLab', '0')],
    }),
    use(Panel, { name: 'Panel', pos: [0, top(345)] }),
  ],
});
