import { Button, Label, type Point, stage } from '../src/engine';
import { find, point, reacts, shown, tap, text } from '../src/engine/drive';
import { targetsAt } from '../src/engine/touch';
import { proto } from '../src/protocol';
import { CardView } from '../src/table/cards/cardFace';
import { AlphaAnimView } from '../src/toolkit';
import { buttons, own, seats, startButton, table } from './nodePaths';
import { cardName } from './serverCards';
import { pass, server, until } from './world';

// Reads the state of the table from the screen, and plays by tapping buttons and cards.

type ButtonName = keyof typeof buttons;

/** Whether a button reacts to touches, is enabled and not covered. */
export function ready(name: ButtonName): boolean {
  const node = stage.find(buttons[name]); // missing outside the main scene
  if (!node || !reacts(node)) return false;
  return targetsAt(point(node))[0] === node && node.get(Button)?.interactable === true;
}

export async function press(name: ButtonName): Promise<void> {
  tap(buttons[name]);
  await pass(0.05);
}

const symbols: Record<string, string> = { 方: '♦', 梅: '♣', 红: '♥', 黑: '♠', 小王: 's', 大王: 'b' };

/** Returns a card as text, read from its images: "K♥", "T♣", "s" (small joker) or "b" (big joker). */
function cardText({ numTxt, colors }: CardView): string {
  const [value = '', suit = ''] = [numTxt, colors[0]].map(sprite => sprite?.picture?.path.split('/').pop());
  return value.replace(/JOKER|红色|黑色/g, '').replace('10', 'T') + symbols[suit];
}

const cards = (path: string) => (shown(path) ? find(path).getAllBelow(CardView).map(cardText).sort() : []);
/** Like `cards`, but with "?" for cards that are face down. */
const bottomCards = (path: string) =>
  find(path)
    .getAllBelow(CardView)
    .map(card => (card.node.find('Front')?.angleY === 0 ? cardText(card) : '?'))
    .sort();
const words = (path: string) => (shown(path) ? text(path) : '');

/** Returns the table as the screen shows it. The seats are in turn order, starting with the player. */
export function look() {
  const views = seats.map((seat, token) => {
    const user = `${seat}/PlayerView/UserView${['', '_R', '_L'][token]}`;
    return {
      name: find(`${seat}/PlayerView`).get(AlphaAnimView)?.alpha === 1 ? text(`${user}/Name/nameTxt`) : '',
      money: text(`${user}/Money/moneyTxt`),
      landlord: shown(`${seat}/PlayerView/Master/Pic`),
      count: words(`${seat}/CardCountView/View/countTxt`),
      withdrawn: words(`${seat}/PlayerView/WithDrawTipView/View/moneyTxt`),
      play: cards(`${seat}/OutCardsView/Cards`),
      rest: cards(`${seat}/ShowCardsView/Cards`),
      acts: shown(`${seat}/CountDownView/View`),
      tip: find(`${seat}/UserOperationTipView`).children.find(tip => tip.shown)?.name,
    };
  });
  return {
    seats: views,
    hand: cards(`${own}/PlayerCardsViewDrag_Sorted/Rows`),
    middle: bottomCards(`${table}/LastCards/View/List/Cards`),
    bottom: cards(`${table}/LastCards/View/List/Strip`),
    score: words(`${table}/LastCards/View/Score/scoreTxt`),
    round: text(`${table}/RoundTxt`),
    counter: find(`${table}/RecorderView/Panel/Cells`)
      .getAllBelow(Label)
      .flatMap(count => (count.node.shown ? count.text : [])),
    lookers: words(`${table}/Looker/CardLooker/Count/countTxt`),
    buttons: (Object.keys(buttons) as ButtonName[]).filter(ready),
  };
}

/** The short messages on the screen, the oldest first. */
export const toasts = () =>
  find('CanvasTips/ToastViewEx')
    .getAllBelow(Label)
    .map(({ text }) => text);

const names = (cards: readonly number[] = []) => cards.map(cardName).sort();

/** Returns what `look` should return, according to the server's data. */
export function truth(table = server.accounts[0]!.table!) {
  const { seatNo: own = 0, table: known = {}, norvikStartGameData: items = {} } = table.snapshot('');
  const { chairs = [], gamePhase, activeSeat, finalCards, baseScore, leftCard, roundId } = known;
  const isBidding = gamePhase === proto.GamePhase.Bidding;
  return {
    seats: [0, 1, 2].map(token => {
      const { seatNo, user, cards = [], discard, king } = chairs[(own + token) % 3]!;
      return {
        name: (user?.nickName ?? '').replace(/(?<=^.{5}).+/, '...'),
        money: `${(user?.goldCoin ?? 0) / 100}`,
        landlord: king === 1,
        count: `${cards.length}`,
        withdrawn: user?.extractAmount ? `已提${user.extractAmount}` : '',
        play: names(discard),
        rest: [],
        acts: seatNo === activeSeat,
        ...(seatNo === activeSeat && { tip: undefined }), // the countdown replaces the tip
      };
    }),
    hand: names(chairs[own]?.cards),
    middle: isBidding ? (finalCards ? names(finalCards.cards) : ['?', '?', '?']) : [],
    bottom: isBidding ? [] : names(finalCards?.cards),
    score: `${baseScore}底`,
    round: roundId,
    counter: isBidding ? [] : leftCard?.count?.map(String).reverse(),
    lookers: `${items.watch_hand_num}`,
  };
}

/** A point in the upper left corner of a card. Neighbouring cards may cover the rest of the card. */
const corner: Point = { x: -60, y: 100 };

/** Taps cards in the player's hand. */
export function touch(...cards: string[]): void {
  const hand = find(`${own}/PlayerCardsViewDrag_Sorted/Rows`);
  for (const wanted of cards) {
    const card = hand.getAllBelow(CardView).find(view => cardText(view) === wanted);
    if (!card) throw new Error(`no ${wanted} in the hand`);
    tap(card.node, corner);
  }
}

export async function start(): Promise<void> {
  tap(startButton);
  await pass(0.3);
}

/** Acts if it is the player's turn: bids up to `bid` points, plays the hint, or passes. */
export async function act(bid = 2): Promise<void> {
  const bidButton = (['call2', 'call1', 'call0'] as const).slice(2 - bid).find(ready);
  if (bidButton) await press(bidButton);
  else if (ready('mustPass')) await press('mustPass');
  else if (ready('hint')) {
    await press('hint');
    if (ready('play')) await press('play');
  }
}

/** Whether the player has to act. */
export const isTurn = () => (['call0', 'hint', 'mustPass'] as const).some(ready);

const isTurnOrSettlement = () => isTurn() || ready('close');

/** Plays until the settlement window opens. Calls `beforeTurn` before each turn of the player. */
export async function playOn(beforeTurn?: () => unknown): Promise<void> {
  for (;;) {
    await until(isTurnOrSettlement, 60);
    if (ready('close')) return;
    await beforeTurn?.();
    await act();
  }
}

/** Returns the close button of the window that covers the table, or undefined if no window is open. */
const closeButton = () =>
  find('GameCanvas_used/View/PopUps')
    .children.map(window => window.find('PopUpView/View/Anim/CloseBtn'))
    .find(button => button?.shown);

/** Returns to the home panel: closes the settlement window and declines the offers that follow. */
export async function leave(): Promise<void> {
  for (let button = closeButton(); button; button = closeButton()) {
    tap(button);
    await pass(2.5); // until the next window is open
  }
}
