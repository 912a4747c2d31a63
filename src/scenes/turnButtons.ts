import { Button, bottom, type Component, Label, type Part, part, prefab, ref, Toggle } from '../engine';
import { MasterOperationBtn, MasterOperationView, ScoresView, ScoreView } from '../table/bidding/bidButtons';
import { TurnButtons } from '../table/turns/interfaces';
import {
  AutoTipToggle,
  CardTipBtn,
  JustPassCardBtn,
  OutCardOpView,
  PassCardBtn,
  UserOperationJoin,
} from '../table/turns/turnButtons';
import { Easings, enumEasing, OperationView, PlayOnEnable, ScaleAnimView } from '../toolkit';
import { type ButtonColour, button } from './buttons';
import { image, stateView } from './shared';
import { caption, white } from './textStyles';
import { whoPlays } from './trust';

const size = [257, 92] as const;
/** Horizontal positions of the three buttons. */
const [left, middle, right] = [-290, 0, 290];
/**
 * A tap that misses a button would deselect the chosen cards. The touch areas therefore extend to the neighbouring
 * buttons, upwards to the checkbox, and downwards almost to the selected cards.
 */
const touchMargin = [16, 36, 16, 50] as const;

/** A button for the player's turn. The components in `parts` handle clicks and can disable the button. */
const operation = (name: string, colour: ButtonColour, text: string, x: number, ...parts: Part[]) =>
  prefab(button(name, colour, text, { pos: [x, 0], size, with: [part(Button, { touchMargin }), ...parts] }));

const btn = ref('.', Button);
/** Components for a button. `OperationView` detects clicks, and `reaction` handles them. */
const view = (reaction: new () => Component) => [part(OperationView, { btn }), part(reaction)];

/** A bidding button. The label shows the bid with the index `id` in `IScores`. */
const bidButton = (name: string, colour: ButtonColour, x: number, id: number) =>
  prefab({
    name,
    pos: [x, 0],
    with: [part(OperationView, { btn: ref('Button', Button) }), part(MasterOperationBtn, { id })],
    children: [
      {
        ...button('Button', colour, '', { size, with: [part(Button, { touchMargin })] }),
        children: [
          {
            name: 'score',
            pos: [0, 4],
            with: [caption(''), part(ScoreView, { scoreTxt: ref('Button/score', Label) })],
          },
        ],
      },
    ],
  });

const turn = 'View/UserOperation';
/** Scales up a row of buttons when the row appears. */
const arriving = (buttons: string) => [
  part(ScaleAnimView, {
    animNode: ref(`${turn}/${buttons}`),
    startScale: { x: 0.8, y: 0.8 },
    animTime: 0.15,
  }),
  part(Easings, { easing: enumEasing.backOut }),
  part(PlayOnEnable),
];
const bidButtons = ref(`${turn}/MasterOperations/View`);

/**
 * The buttons for the player's turn. While the server or the client plays for the player, a notice replaces
 * the buttons.
 */
export const UserOperationView = prefab({
  name: 'UserOperationView',
  fill: true,
  children: [
    {
      name: 'Views',
      with: [
        part(ScoresView, { parentNode: bidButtons }),
        part(MasterOperationView, { parentNode: bidButtons }),
      ],
    },
    {
      name: 'View',
      fill: true,
      children: [
        {
          name: 'UserOperation',
          pos: [0, bottom(715, 0.125)],
          with: [
            stateView({
              [TurnButtons.Call]: `${turn}/MasterOperations`,
              [TurnButtons.Play]: `${turn}/Outcard`,
              [TurnButtons.PassOnly]: `${turn}/Justpass`,
            }),
            part(UserOperationJoin),
          ],
          children: [
            {
              name: 'MasterOperations',
              active: false,
              children: [
                {
                  name: 'View',
                  children: [
                    bidButton('MasterOperation', 'brown', left, 0),
                    bidButton('MasterOperation-001', 'teal', middle, 1),
                    bidButton('MasterOperation-002', 'orange', right, 2),
                  ],
                },
              ],
            },
            {
              name: 'Outcard',
              with: arriving('Outcard'),
              children: [
                operation('pass', 'brown', '不出', left, part(PassCardBtn, { btn })),
                operation('tip', 'teal', '提示', middle, ...view(CardTipBtn)),
                operation('outcardBtn', 'orange', '出牌', right, part(OutCardOpView, { btn })),
                prefab({
                  name: 'toggle',
                  pos: [410, 130],
                  size: [220, 70],
                  with: [
                    part(Toggle, { mark: ref('box/tick'), touchMargin: [30, 50, 30, 13] }),
                    part(AutoTipToggle, { toggle: ref('.', Toggle) }),
                  ],
                  children: [
                    image('ui/check/box', {
                      name: 'box',
                      pos: [-80, 0],
                      scale: 0.75,
                      children: [image('ui/check/tick', { name: 'tick' })],
                    }),
                    {
                      name: 'Caption',
                      pos: [22, 0],
                      with: [part(Label, { text: '自动提示', fontSize: 34, color: white })],
                    },
                  ],
                }),
              ],
            },
            {
              name: 'Justpass',
              active: false,
              with: arriving('Justpass'),
              children: [operation('pass', 'orange', '要不起', middle, ...view(JustPassCardBtn))],
            },
          ],
        },
        whoPlays,
      ],
    },
  ],
});
