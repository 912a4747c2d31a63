import { hex, Label, part, picture, prefab, ref, Sprite } from '../engine';
import { IMarquessViewImplement, NodeMove } from '../hall/services/risingList';
import { BarrageItem, BarrageManager, BarrageView } from '../hall/services/rowBarrage';
import { ActiveWith } from '../toolkit';
import { white } from './shared';

const barrageItem = prefab({
  name: 'barrageItem',
  size: [520, 70],
  anchor: [0, 0.5],
  with: [part(BarrageItem, { content: ref('Label', Label) })],
  kids: [
    {
      name: 'bg',
      pos: [260, 0],
      size: [520, 70],
      with: [part(Sprite, { picture: picture('ui/strip'), stretch: true })],
    },
    { name: 'Label', pos: [260, 0], with: [part(Label, { fontSize: 30, color: white })] },
  ],
});

/** Others' luck crosses the home panel in two rows. */
export const barragePanel = prefab({
  name: 'barragePanel',
  with: [part(BarrageView, { barrageMng: ref('barrageMananger', BarrageManager) })],
  kids: [
    {
      name: 'barrageMananger',
      with: [
        part(BarrageManager, {
          itemPrefab: barrageItem,
          viewSpaceWidth: 1080,
          viewSpaceHeight: 180,
          itemUnitHeight: 90,
        }),
      ],
    },
  ],
});

const rollItem = prefab({
  name: 'rollItem',
  with: [part(NodeMove)],
  kids: [
    {
      name: 'text',
      with: [
        part(Label, {
          fontSize: 30,
          color: hex('#ffe9b0'),
          outline: { color: hex('#06231d', 170), width: 4 },
        }),
      ],
    },
  ],
});

/** More of it rises in the middle, line after line. */
export const rollListPanel = prefab({
  name: 'rollListPanel',
  with: [part(ActiveWith, { operateNode: ref('Box') })],
  kids: [
    {
      name: 'Box',
      kids: [
        {
          name: 'rollList',
          // Not the box: the barrage setting switches this node.
          with: [part(IMarquessViewImplement, { itemPfb: rollItem, itemParent: ref('Box/rollList') })],
        },
      ],
    },
  ],
});
