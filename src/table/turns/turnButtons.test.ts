/*
 * Checks the turn buttons on an open table: which ones a turn offers, when they can be pressed,
 * where their touch areas lie and how automatic hints behave. A test deals a hand with hold,
 * announces a turn on the user operation bus, then reads the node tree or the messages that
 * reached Send. Time has to run between some steps, because part of the button state is refreshed
 * in update.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { cards } from '../../../tests/cards';
import { openTable, pass, Send, showing } from '../../../tests/client';
import { own, panels } from '../../../tests/nodePaths';
import { Button, Label, Toggle } from '../../engine';
import { find, point, tap } from '../../engine/drive';
import { targetsAt } from '../../engine/touch';
import { objectMgr } from '../../framework';
import { IStateViewBus } from '../../toolkit';
import { ICardSelectTri, ICardsBus, ICardsSelectModel, IOwnCardsViewAnimBus } from '../cards/interfaces';
import { BoundaryView } from '../cards/selectableCard';
import { IDiscardReq } from '../messages/interfaces';
import { IAutoCardTipModel, ICardTipBus, ITargetCardsModel } from '../plays/interfaces';
import { DiscardErrorDealer } from '../plays/sendPlay';
import { resetRoundState } from '../round/roundState';
import { Place } from '../seats/interfaces';
import { IPassSound } from '../sounds/interfaces';
import { ISystemOperationView, ISystemOpState, IUserOperationBus, TurnButtons, WhoPlays } from './interfaces';

const user = objectMgr.Single(IUserOperationBus);

/**
 * Deals to seat 0, the own seat. The hints are cleared after the deal so that they start afresh
 * for the new cards.
 */
function hold(hand: string): void {
  objectMgr.Single(IOwnCardsViewAnimBus).setGameState(1);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards(hand) });
  objectMgr.Single(ICardTipBus).Clear();
}

beforeEach(async () => {
  // Round state lives in singletons that outlast a test, so it is reset before the table opens.
  resetRoundState();
  await openTable();
});

test('the buttons match what the player can do: bid, play or pass', async () => {
  const tips = objectMgr.Single(ICardTipBus);
  const auto = vi.spyOn(tips, 'AutoRun');
  hold('Q87');
  // Performs the action and returns the captions that show right after it, with no time passing in
  // between.
  const turn = (act: () => void) => {
    act();
    const captions = find(`${panels}/UserOperation`).getAllBelow(Label);
    return captions.flatMap(({ node, text }) => (node.shown ? text : []));
  };
  expect(turn(() => user.MasterState(0))).toEqual(['不叫', '1分', '2分']);
  expect(turn(() => user.MasterState(1))).toEqual([]);
  expect(turn(() => user.OutCardState(0))).toEqual(['不出', '提示', '出牌', '自动提示']);
  expect(auto).toHaveBeenCalledTimes(1);
  expect(turn(() => user.Process({ id: Place.Nobody, state: TurnButtons.None }))).toEqual([]);

  // A 2 beats the Q, the 8 and the 7, so there is no hint to give. The play turn becomes a
  // pass-only turn, and AutoRun is not called again: its count stays at 1.
  objectMgr.Single(ITargetCardsModel).setCards({ id: 2, cards: cards('2') });
  tips.Clear();
  expect(turn(() => user.OutCardState(0))).toEqual(['要不起']);
  expect(auto).toHaveBeenCalledTimes(1);
  await pass(0.05);
  const sound = vi.spyOn(objectMgr.Single(IPassSound), 'Play');
  tap(`${panels}/UserOperation/Justpass/pass`);
  expect(sound).toHaveBeenCalledTimes(1);
  expect(Send).toHaveBeenCalledWith(IDiscardReq, { cardType: 0, cards: [] });

  // The 2 still allows only a pass, but the turn was announced as a play. That is what the
  // isAutoOut check looks at, so the pass button is hidden too.
  objectMgr.Single(ISystemOpState).isAutoOut = true;
  expect(turn(() => user.OutCardState(0))).toEqual([]);
});

test('the play button needs a valid selection, and the pass button needs a play to beat', async () => {
  const outcard = `${panels}/UserOperation/Outcard`;
  const usable = () =>
    ['pass', 'outcardBtn'].map(name => find(`${outcard}/${name}`).get(Button)?.interactable);
  hold('Q87');
  user.OutCardState(0);
  await pass(0.05);
  // Pass is disabled because the table holds no play to beat, and play is disabled because no card
  // is selected.
  expect(usable()).toEqual([false, false]);
  tap(`${outcard}/pass`);
  expect(Send).not.toHaveBeenCalled();

  objectMgr.Single(ITargetCardsModel).setCards({ id: 1, cards: cards('T') });
  // Card ids follow the order of the hand: id 1 is the 8, which loses to the T, and id 0 is the Q,
  // which beats it.
  objectMgr.Single(ICardsSelectModel).selectedCardIds = [1];
  objectMgr.Single(ICardSelectTri).Apply();
  // PassCardBtn reads the target cards in update, so time must run before it becomes usable. The
  // play button reacts within Apply and needs no wait.
  await pass(0.05);
  expect(usable()).toEqual([true, false]);
  objectMgr.Single(ICardsSelectModel).selectedCardIds = [0];
  objectMgr.Single(ICardSelectTri).Apply();
  expect(usable()).toEqual([true, true]);
  tap(`${outcard}/outcardBtn`);
  expect(find(outcard).shown).toBe(false);
  // Code 0 leaves the buttons hidden after the play was sent. Code 1 brings them back, with the Q
  // still selected and playable.
  new DiscardErrorDealer().Deal(undefined!, { errorCode: 0 });
  expect(find(outcard).shown).toBe(false);
  new DiscardErrorDealer().Deal(undefined!, { errorCode: 1 });
  expect(usable()[1]).toBe(true);
  tap(`${outcard}/pass`);
  expect(Send.mock.calls).toEqual([
    [IDiscardReq, { cardType: 14, cards: cards('Q') }],
    [IDiscardReq, { cardType: 0, cards: [] }],
  ]);

  // Changing the selection alone does not trigger a check. The turn of seat 1 hides the panel, and
  // the next own turn enables the play button's component, which checks the now empty selection.
  objectMgr.Single(ICardsSelectModel).selectedCardIds = [];
  user.OutCardState(1);
  user.OutCardState(0);
  expect(usable()[1]).toBe(false);
});

test('the touch areas of the buttons extend below the buttons, but do not cover selected cards', async () => {
  hold('sb2222AAAAKKKKQQQQJJ');
  user.OutCardState(0);
  objectMgr.Single(ICardsSelectModel).selectedCardIds = [...objectMgr.Single(ICardsSelectModel).ownCardsIds];
  objectMgr.Single(ICardSelectTri).Apply();
  await pass(1);
  // Takes two points from each card's BoundaryView. A touch target at one of them would catch a
  // tap that was meant for a selected card.
  const corners = find(own)
    .getAllBelow(BoundaryView)
    .flatMap(({ aNd, bNd }) => [aNd.worldPosition, bNd.worldPosition]);
  expect(corners.flatMap(targetsAt)).toEqual([]);
  const button = find(`${panels}/UserOperation/Outcard/tip`);
  // A point 80 below the button's origin must still hit this button and no other.
  expect(targetsAt(point(button, { x: 0, y: -80 }))).toEqual([button]);
  const play = find(`${panels}/UserOperation/Outcard/outcardBtn`);
  for (const x of [-100, 100]) expect(targetsAt(point(play, { x, y: 75 }))).toEqual([play]);
});

test('a checkbox turns on automatic hints, and the player can play the cards that they select', async () => {
  const play = () => find(`${panels}/UserOperation/Outcard/outcardBtn`).get(Button)?.interactable;
  // Sets the view state directly and bypasses ISystemOpBus, so the panels change but isTrust does
  // not.
  const system = (who: WhoPlays) =>
    objectMgr.Single(IStateViewBus).SetState(ISystemOperationView, { state: who });
  hold('Q87');
  objectMgr.Single(ITargetCardsModel).setCards({ id: 1, cards: cards('T') });
  user.OutCardState(0);
  await pass(0.05);
  const checkbox = find(`${panels}/UserOperation/Outcard/toggle`);
  expect(checkbox.get(Toggle)?.mark?.shown).toBe(false);
  tap(checkbox);
  expect(checkbox.get(Toggle)?.mark?.shown).toBe(true);
  // The tap only stores the setting. The hint selects cards when the next play turn calls AutoRun,
  // so the play button becomes usable after that.
  expect(play()).toBe(false);
  user.OutCardState(0);
  expect(play()).toBe(true);
  system(WhoPlays.Client);
  await pass(0.05);
  expect(showing(panels)).toEqual(['SystemOperation']);
  system(WhoPlays.Player);
  await pass(0.05);
  // Showing the panel again makes the play button check the selection, which still holds the
  // hinted card.
  expect([showing(panels).length, play()]).toEqual([2, true]);
  expect(objectMgr.Single(IAutoCardTipModel).isAuto).toBe(true);
  await openTable(); // the checkbox is empty again
  expect(objectMgr.Single(IAutoCardTipModel).isAuto).toBe(false);
});
