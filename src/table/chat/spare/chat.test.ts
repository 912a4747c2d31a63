/*
 * Builds a small scene with two speech bubbles, an open button and a dialog with two phrases, then
 * goes through one conversation by taps. The dialog must not open before a round, must close once
 * a phrase is chosen, and must close on a touch elsewhere.
 */
import { expect, test } from 'vitest';
import { Button, CanvasRoot, Label, type Part, part, prefab, ref } from '../../../engine';
import { boot, drag, run, shown, tap, text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { ActivableView, OperationView } from '../../../toolkit';
import { IGameingBus } from '../../round/interfaces';
import { TokenView } from '../../seats/places';
import {
  ChatBtn,
  ChatDialogItemView,
  ChatDialogOpenBtn,
  ChatInit,
  ChatsActiveJoin,
  ChatsView,
  ChatView,
} from './chat';
import '../../../registration';

/**
 * `ChatBtn` and `ChatDialogOpenBtn` look for the `OperationView` on their own node, so all these
 * parts must sit together.
 */
const touchable = (...parts: Part[]) => [
  part(Button),
  part(OperationView, { btn: ref('.', Button) }),
  ...parts,
];
const bubble = (id: number) =>
  prefab({
    name: `Seat${id}`,
    with: [part(TokenView, { id }), part(Label), part(ChatView, { msgTxt: ref('.', Label) })],
  });
const phrase = (m_id: number) =>
  prefab({
    name: `Phrase${m_id}`,
    pos: [0, 100 * m_id],
    size: [400, 90],
    with: touchable(part(ChatDialogItemView, { m_id, msgTxt: ref('text', Label) }), part(ChatBtn)),
    children: [{ name: 'text', with: [part(Label)] }],
  });
const scene = prefab({
  children: [
    {
      name: 'Chat',
      with: [part(CanvasRoot), part(ChatInit)],
      children: [
        bubble(0),
        bubble(1),
        prefab({ name: 'Open', pos: [0, -300], size: [100, 100], with: touchable(part(ChatDialogOpenBtn)) }),
        {
          name: 'Dialog',
          with: [
            part(ActivableView, { viewNode: ref('Chat/Dialog/View') }),
            part(ChatsActiveJoin),
            part(ChatsView, { parentNode: ref('Chat/Dialog/View') }),
          ],
          children: [{ name: 'View', children: [phrase(3), phrase(1)] }],
        },
      ],
    },
  ],
});

test('the player can send a chat message during a round', async () => {
  await boot({ scene }, 'scene');
  await run(0.05);
  const dialog = 'Chat/Dialog/View';
  // Phrase3 is the first child, so its text shows that `m_id`, not the position among the
  // children, selects the phrase.
  expect(text(`${dialog}/Phrase3/text`)).toBe('这牌神仙来了都打不赢');
  tap('Chat/Open');
  expect(shown(dialog)).toBe(false);
  objectMgr.Single(IGameingBus).Run();
  tap('Chat/Open');
  tap(`${dialog}/Phrase1`);
  // Each phrase in the model has the id 0, so the message appears in Seat0 and Seat1 stays empty.
  expect([text('Chat/Seat0'), text('Chat/Seat1'), shown(dialog)]).toEqual([
    '阁下打牌，真是大开眼界',
    '',
    false,
  ]);
  tap('Chat/Open');
  expect(shown(dialog)).toBe(true);
  // This touch hits no control, so it reaches the 'down' listener of the open button.
  drag([{ x: 10, y: 10 }]);
  expect(shown(dialog)).toBe(false);
});
