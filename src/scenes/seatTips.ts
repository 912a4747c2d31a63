import { ClipPlayer, part, prefab, ref } from '../engine';
import type { UserOperationType } from '../table/turns/interfaces';
import { UserOperationTipView as OperationTip } from '../table/turns/seatTips';
import { ClearStateOnLoad, PlayOnEnable, SpineAnimView } from '../toolkit';
import { clipPlayer, pop } from './briefEffect';
import { image } from './shared';

/** Nodes and images of the tips, in the order of `UserOperationType`. */
const tips = Object.entries({
  NotCallScore: 'ui/word/quiet/不叫@64',
  OneScore: 'ui/word/1分@64',
  Master: 'ui/word/地主@50',
  NotOutCard: 'ui/word/quiet/不出@64',
  EmptyCard: 'ui/word/出完@50',
} satisfies Record<keyof typeof UserOperationType, string>).map(([name, path]) => ({ name, path }));

/** Shows the latest action of a seat. */
export const UserOperationTipView = prefab({
  name: 'UserOperationTipView',
  with: [part(OperationTip, { states: tips.map(({ name }) => ref(name)) }), part(ClearStateOnLoad)],
  children: tips.map(({ name, path }) =>
    prefab(
      image(path, {
        name,
        with: [clipPlayer(pop), part(PlayOnEnable), part(SpineAnimView, { spineAnim: ref('.', ClipPlayer) })],
      }),
    ),
  ),
});
