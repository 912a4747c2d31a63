import { bottom, part, prefab, ref } from '../engine';
import { CardsJoinIn } from '../table/cards/cardLists';
import { DragerForCardsSelect } from '../table/cards/drag';
import { SortedCardsView1 } from '../table/cards/ownHand';
import { CardsSelectView } from '../table/cards/selection';
import { CardsMasterView, MasterViewJoinIn } from '../table/turns/landlordMarks';
import { AnimViewGroup, Delay, LayoutSpaceXToAnim } from '../toolkit';
import { DragPlayerCard } from './cards';

/** The own hand. Its rows are arcs, round centres far below the screen; the lower one lies over the upper. */
export const PlayerCardsViewDrag_Sorted = prefab({
  name: 'PlayerCardsViewDrag_Sorted',
  fill: true,
  with: [
    part(SortedCardsView1, {
      itemPrefab: DragPlayerCard,
      itemParent: ref('Rows/Row0'),
      bottomItemParent: ref('Rows/Row1'),
      animGroup: ref('.', AnimViewGroup),
    }),
    part(CardsJoinIn),
    part(CardsSelectView, { parentNode: ref('Rows') }),
    part(DragerForCardsSelect),
    part(CardsMasterView, { cards: ref('.', SortedCardsView1) }),
    part(MasterViewJoinIn),
    part(AnimViewGroup, { animParentNode: ref('AnimView') }),
  ],
  kids: [
    {
      name: 'Rows',
      fill: true,
      kids: [
        { name: 'Row0', pos: [0, bottom(-930)] },
        { name: 'Row1', pos: [0, bottom(-1080)] },
      ],
    },
    { name: 'AnimView', with: [part(Delay, { animParentNode: ref('Later') })] },
    { name: 'Later', with: [part(LayoutSpaceXToAnim)] },
  ],
});
