/*
 * Describes a message box as plain node data for a parent to include, hidden at first. The refs
 * and calls start with AlertView, this node's own name, so they resolve from the parent that holds
 * it, and renaming a node means changing each path through it. The message label has no text here,
 * because TipsView receives that label, and both buttons report back to TipsView.
 */
import { Button, call, Label, type NodeData, part, ref, Stack } from '../engine';
import { Fade, TipsView } from '../toolkit';
import { button } from './buttons';
import { brown } from './textStyles';
import { fadeTimes, mask, panel } from './windows';

/**
 * Used twice, as the growTime of TipsView and as the fadeOut of Fade, so that both take equally
 * long. The fadeOut must stay after the spread of fadeTimes to override the value from there.
 */
const growTime = 0.2;

/** A message with one or two buttons. */
export const dialog: NodeData = {
  name: 'AlertView',
  active: false,
  fill: true,
  with: [
    part(Fade, { ...fadeTimes, fadeOut: growTime }),
    part(TipsView, {
      main: ref('AlertView/main'),
      growTime,
      contentSrc: ref('AlertView/main/contentSrc', Label),
      aboveButtons: 72,
      sureBtnNode: ref('AlertView/main/buttons/sureBtnNode'),
      concelNode: ref('AlertView/main/buttons/concelNode'),
    }),
  ],
  children: [
    mask,
    {
      name: 'main',
      size: [800, 460],
      children: [
        panel(800, 460),
        {
          name: 'contentSrc',
          with: [part(Label, { fontSize: 42, wrap: 640, color: brown })],
        },
        {
          name: 'buttons',
          pos: [0, -116],
          with: [part(Stack, { axis: 'x', gap: 40 })],
          children: [
            button('concelNode', 'teal', '取消', {
              size: [300, 110],
              with: [part(Button, { clicks: [call('AlertView', TipsView, 'OnCancel')] })],
            }),
            button('sureBtnNode', 'orange', '确定', {
              size: [300, 110],
              with: [part(Button, { clicks: [call('AlertView', TipsView, 'OnConfirm')] })],
            }),
          ],
        },
      ],
    },
  ],
};
