/*
 * Builds the captions that show a seat's latest turn action, such as a bid or a pass. One builder
 * makes a child node for each action and gives `OperationTip` references to them, and the two
 * exported prefabs differ only in what they show for an empty hand.
 */
import { ClipPlayer, type NodeData, part, prefab, ref } from '../engine';
import type { UserOperationType } from '../table/turns/interfaces';
import { UserOperationTipView as OperationTip } from '../table/turns/seatTips';
import { ClearStateOnLoad, PlayOnEnable, SpineAnimView } from '../toolkit';
import { clipPlayer, pop } from './briefEffect';
import { image } from './shared';

const tips = (lastCard: readonly NodeData[]) => {
  // The state references and the children both come from this list, so names and order cannot
  // drift apart. `satisfies` makes the compiler reject a missing or misspelled action name.
  const contents = Object.entries({
    NotCallScore: [image('ui/word/quiet/不叫@64')],
    OneScore: [image('ui/word/1分@64')],
    Master: [image('ui/word/地主@64')],
    NotOutCard: [image('ui/word/quiet/不出@64')],
    EmptyCard: lastCard,
  } satisfies Record<keyof typeof UserOperationType, readonly NodeData[]>);
  // The seats place `Master` and `EmptyCard` separately by these child names, so a renamed action
  // also needs a change there.
  return prefab({
    name: 'UserOperationTipView',
    with: [part(OperationTip, { states: contents.map(([name]) => ref(name)) }), part(ClearStateOnLoad)],
    children: contents.map(([name, children]) =>
      prefab({
        name,
        with: [clipPlayer(pop), part(PlayOnEnable), part(SpineAnimView, { spineAnim: ref('.', ClipPlayer) })],
        children,
      }),
    ),
  });
};

/** Shows the latest action of another player. */
export const UserOperationTipView = tips([image('ui/word/出完了@100', { scale: 0.5 })]);

/** Shows the player's latest action, with a special effect if the player has no cards left. */
export const OwnOperationTipView = tips([
  image('ui/glow', { scale: 1.6, opacity: 170 }),
  image('ui/icon/party-popper@120', { pos: [-320, -10], scale: 1.4 }),
  image('ui/icon/party-popper@120', { pos: [320, -10], scale: [-1.4, 1.4] }),
  image('ui/word/出完了@100', { scale: 1.5 }),
]);
