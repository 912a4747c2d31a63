import { Button, Label, type Point } from '../src/engine';
import { find, point, shown, tap, text } from '../src/engine/drive';
import { targetsAt } from '../src/engine/touch';
import { CardView } from '../src/table/cards/cardFace';
import { AlphaAnimView } from '../src/toolkit';
import { buttons, own, seats, startButton, table } from './nodePaths';
import { pass, server, until } from './world';

// For tests: a player who knows what the screen shows, and touches it.

type ButtonName = keyof typeof buttons;

/** Whether a button shows, is not grey, and nothing lies over it. */
export function ready(name: ButtonName): boolean {
  const node = find(buttons[name]);
  return node.shown && targetsAt(point(node))[0] === node && node.get(Button)?.interactable === true;
}

export async function press(name: ButtonName): Promise<void> {
  tap(buttons[name]);
  await pass(0.05);
}

const prints: Record<string, string> = { 方: '♦', 梅: '♣', 红: '♥', 黑: '♠', 小王: 'joker', 大王: 'JOKER' };

/** "10♥", or "joker" and "JOKER" for the small and the big one. */
function face({ numTxt, colors }: CardView): string {
  const [value = '', suit = ''] = [numTxt, colors[0]].map(sprite => sprite?.picture?.path.split('/').pop());
  return value.replace(/JOKER|红色|黑色/g, '') + prints[suit];
}

const cards = (path: string) => (shown(path) ? find(path).getAllBelow(CardView).map(face).sort() : []);
/** Cards that may lie face down. */
const hidden = (path: string) =>
  find(path)
    .getAllBelow(CardView)
    .map(card => (card.node.find('Front')?.angleY === 0 ? face(card) : '?'))
    .sort();
const words = (path: string) => (shown(path) ? text(path) : '');

/** The table as it looks. Seats stand by token: the own one, the next, the previous. Cards are sorted by name. */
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
    middle: hidden(`${table}/LastCards/View/List/Cards`),
    bottom: cards(`${table}/LastCards/View/List/Strip`),
    score: words(`${table}/LastCards/View/Score/scoreTxt`),
    counter: find(`${table}/RecorderView/Panel/Cells`)
      .getAllBelow(Label)
      .flatMap(count => (count.node.shown ? count.text : [])),
    lookers: words(`${table}/Looker/CardLooker/Count/countTxt`),
    buttons: (Object.keys(buttons) as ButtonName[]).filter(ready),
  };
}

const SUITS = ['', '♠', '♥', '♣', '♦'];
const VALUES = ['', 'A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'];
const names = (cards: readonly number[] = []) =>
  cards.map(card => ['joker', 'JOKER'][card - 0x5e] ?? `${VALUES[card & 15]}${SUITS[card >> 4]}`).sort();

/** How the table should look, by what the server knows. */
export function truth(table = server.accounts[0]!.table!) {
  const { seatNo: own = 0, table: known = {}, norvikStartGameData: items = {} } = table.snapshot('');
  const { chairs = [], gamePhase, activeSeat, finalCards, baseScore, leftCard } = known;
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
        ...(seatNo === activeSeat && { tip: undefined }), // the clock has its place
      };
    }),
    hand: names(chairs[own]?.cards),
    middle: gamePhase === 2 ? (finalCards ? names(finalCards.cards) : ['?', '?', '?']) : [],
    bottom: gamePhase === 2 ? [] : names(finalCards?.cards),
    score: `${baseScore}底`,
    counter: gamePhase === 2 ? [] : leftCard?.count?.map(String).reverse(),
    lookers: `${items.watch_hand_num}`,
  };
}

/** Where a card of the own hand can be touched: its neighbours lie over the rest. */
const corner: Point = { x: -60, y: 100 };

export function touch(...faces: string[]): void {
  const hand = find(`${own}/PlayerCardsViewDrag_Sorted/Rows`);
  for (const wanted of faces) {
    const card = hand.getAllBelow(CardView).find(view => face(view) === wanted);
    if (!card) throw new Error(`no ${wanted} in the hand`);
    tap(card.node, corner);
  }
}

export async function start(): Promise<void> {
  tap(startButton);
  await pass(0.3);
}

/** Takes the own turn, if it is one: calls up to `bid`, plays what the hint says, or passes. */
export async function act(bid = 2): Promise<void> {
  const call = (['call2', 'call1', 'call0'] as const).slice(2 - bid).find(ready);
  if (call) await press(call);
  else if (ready('mustPass')) await press('mustPass');
  else if (ready('hint')) {
    await press('hint');
    if (ready('play')) await press('play');
  }
}

/** Whether the player is to do something. */
export const isTurn = () => (['call0', 'hint', 'mustPass'] as const).some(ready);

/** Plays until the result shows; `watch` is called before each own turn. */
export async function playOn(watch?: () => unknown): Promise<void> {
  for (;;) {
    await until(() => isTurn() || ready('close'), 60);
    if (ready('close')) return;
    await watch?.();
    await act();
  }
}

/** The close button of the window that lies over the table, if there is one. */
const closer = () =>
  find('GameCanvas_used/View/PopUps')
    .children.map(window => window.find('PopUpView/View/Anim/CloseBtn'))
    .find(button => button?.shown);

/** Leaves the result, declines what is offered after it, and stands in the hall. */
export async function leave(): Promise<void> {
  for (let button = closer(); button; button = closer()) {
    tap(button);
    await pass(2.5); // until the next window is open
  }
}
