import { Button, type NodeData, part, prefab, ref } from '../engine';
import { OpenExtractBtnComp } from '../hall/withdrawal/entryButton';
import { button } from './buttons';
import { shine } from './shine';

/** Leads to the withdrawal page, with its first tier chosen. */
export const withdrawalButton = (name: string, more: NodeData) =>
  prefab(
    button(name, 'teal', '提现', {
      ...more,
      with: [part(Button), part(OpenExtractBtnComp, { openBtn: ref('.', Button), extractBtnId: 1 })],
    }),
  );

/** Beside the own money. */
export const OpenExtraBtn = prefab({
  name: 'OpenExtraBtn',
  children: [withdrawalButton('Button', { size: [130, 76], children: [shine([130, 76])] })],
});
