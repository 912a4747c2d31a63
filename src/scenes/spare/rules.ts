// Unused: the panel with the rules of the game.

import { Button, call, Label, part, prefab, ref } from '../../engine';
import { GameRuleComp } from '../../hall/lobby/spare/rulesPanel';
import { button, closeButton } from '../buttons';
import { image } from '../shared';
import { brown } from '../textStyles';
import { mask, panel } from '../windows';

const close = part(Button, { clicks: [call('.', GameRuleComp, 'closeHandler')] });

/** An empty panel. The code that opens the panel sets the text of the rules. */
export const RuleView = prefab({
  name: 'RuleView',
  fill: true,
  with: [part(GameRuleComp, { contentTxt: ref('contentTxt', Label) })],
  children: [
    mask,
    panel(920, 1240, '游戏规则'),
    image('ui/panel/inner', { name: 'rule_contentGround', pos: [0, 40], size: [820, 920] }),
    { name: 'contentTxt', pos: [0, 40], with: [part(Label, { fontSize: 34, wrap: 760, color: brown })] },
    button('confirmBtn', 'orange', '确定', { pos: [0, -520], size: [380, 120], with: [close] }),
    closeButton({ name: 'closeBtn', pos: [420, 580], with: [close] }),
  ],
});
