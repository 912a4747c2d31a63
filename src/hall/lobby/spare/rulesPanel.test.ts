/*
 * Builds the rules panel under a canvas, fills in a text and taps the confirm button, which has to
 * be wired to the panel's close handler.
 */
import { expect, test } from 'vitest';
import { CanvasRoot, part, prefab } from '../../../engine';
import { boot, find, shown, tap, text } from '../../../engine/drive';
import { RuleView } from '../../../scenes/spare/rules';
import { GameRuleComp } from './rulesPanel';

test('the confirm button closes the rules panel', async () => {
  await boot(
    { test: prefab({ children: [prefab({ with: [part(CanvasRoot)], children: [RuleView] })] }) },
    'test',
  );
  find('/RuleView').get(GameRuleComp)!.setContent('三人一局');
  tap('/RuleView/confirmBtn');
  // Closing only deactivates the node, so its text can still be read.
  expect([shown('/RuleView'), text('/RuleView/contentTxt')]).toEqual([false, '三人一局']);
});
