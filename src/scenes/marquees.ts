import { Label, part, prefab, ref } from '../engine';
import { IMarquessViewImplement, NodeMove } from '../hall/marquees/risingList';
import { BarrageItem, BarrageManager, BarrageView } from '../hall/marquees/rowBarrage';
import { ActiveWith, AlphaAnim, AlphaAnimView, PlayOnEnable } from '../toolkit';
import { image } from './shared';
import { gold, white } from './textStyles';

const barrageItem = prefab({
  name: 'barrageItem',
  size: [0, 64],
  anchor: [0, 0.5],
  with: [part(BarrageItem, { content: ref('Label', Label), room: 32, gap: 20 })],
  children: [
    image('ui/tip', { name: 'bg', fill: true }),
    image('ui/icon/coin@56', { name: 'Coin', pos: [32, 0], scale: 0.75 }),
    { name: 'Label', pos: [64, 0], anchor: [0, 0.5], with: [part(Label, { fontSize: 28, color: white })] },
  ],
});

/** A marquee on the home panel: messages that move across the screen in two rows. */
export const barragePanel = prefab({
  name: 'barragePanel',
  with: [part(BarrageView, { barrageMng: ref('barrageMananger', BarrageManager) })],
  children: [
    {
      name: 'barrageMananger',
      pos: [0, -56],
      with: [
        part(BarrageManager, {
          itemPrefab: barrageItem,
          viewSpaceWidth: 1080,
          viewSpaceHeight: 140,
          itemUnitHeight: 70,
        }),
      ],
    },
  ],
});

const rollItem = prefab({
  name: 'rollItem',
  with: [part(NodeMove), part(AlphaAnim, { anim: ref('text', AlphaAnimView) }), part(PlayOnEnable)],
  children: [
    { name: 'text', with: [part(Label, { fontSize: 28, color: gold, maxWidth: 456 }), part(AlphaAnimView)] },
  ],
});

/** A second marquee on the home panel. Its messages move up, one after the other. */
export const rollListPanel = prefab({
  name: 'rollListPanel',
  with: [part(ActiveWith, { operateNode: ref('Box') })],
  children: [
    {
      name: 'Box',
      children: [
        {
          name: 'rollList',
          // This component must not be on `Box`, because `ActiveWith` already shows and hides `Box`.
          with: [
            part(IMarquessViewImplement, {
              itemPfb: rollItem,
              itemParent: ref('Box/rollList'),
              interval: 1.3,
              from: { x: 0, y: 424 },
              to: { x: 0, y: 617 },
              speed: 40,
              fading: { after: 4, time: 1 },
            }),
          ],
        },
      ],
    },
  ],
});
