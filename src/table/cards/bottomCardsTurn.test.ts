/*
 * Checks the bottom cards when they are revealed by the animation, when a peek has already shown
 * them, and when a player rejoins. Each test clears the animation state, supplies cards through
 * ILastCardBus, starts Play or PlayEnd and lets time pass before it reads the nodes.
 */
import { beforeEach, expect, test } from 'vitest';
import { cards, pictures } from '../../../tests/cards';
import { openTable, pass } from '../../../tests/client';
import { table } from '../../../tests/nodePaths';
import { find, shown } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ICardsBus, ILastCardAnimBus, ILastCardBus } from './interfaces';

const list = `${table}/LastCards/View/List`;
/**
 * A back at angle 0 faces the player; at any other angle the card counts as up, even in mid-turn.
 */
const bottom = () => ({
  large: find(`${list}/Cards`).children.map(card => (card.find('Anim')!.angleY === 0 ? 'down' : 'up')),
  strip: pictures(`${list}/Strip`),
  peek: shown(`${table}/LastCards/View/Peek/spine`),
});
const strip = ['JOKER红色 小王', 'A黑色 黑', 'A红色 方'];

beforeEach(openTable);

test('the bottom cards turn over and then shrink to a small strip', async () => {
  const anim = objectMgr.Single(ILastCardAnimBus);
  const { scale } = find(`${list}/Cards`);
  anim.Clear();
  objectMgr.Single(ILastCardBus).Process({ id: 3 });
  expect(bottom()).toEqual({ large: ['down', 'down', 'down'], strip: [], peek: false });

  objectMgr.Single(ILastCardBus).UpdateLastCard({ id: 3, cards: cards('A♦sA♠') });
  anim.Play();
  expect(anim.isShowed()).toBe(true);
  // With the default times, a turn takes 0.25 + 0.1 + 0.25 = 0.6 seconds, so the cards are up but
  // have not shrunk yet.
  await pass(0.65);
  expect(bottom()).toEqual({ large: ['up', 'up', 'up'], strip: [], peek: false });
  await pass(0.85);
  expect(bottom()).toEqual({ large: [], strip, peek: false });

  // Clear spares the strip, which has its own id in IConfig; ClearLast does not.
  objectMgr.Single(ICardsBus).Clear();
  expect(bottom().strip).toEqual(strip);
  objectMgr.Single(ICardsBus).ClearLast();
  expect(bottom().strip).toEqual([]);
  anim.Clear(); // the next round begins
  expect(find(`${list}/Cards`).scale).toEqual(scale);
});

test('bottom cards that the player has already seen do not turn over again', async () => {
  const anim = objectMgr.Single(ILastCardAnimBus);
  anim.Clear();
  objectMgr.Single(ILastCardBus).Process({ id: 3, cards: cards('A♦sA♠') });
  await pass(0.65);
  expect(bottom()).toEqual({ large: ['up', 'up', 'up'], strip: [], peek: true });
  // Process has already shown the cards, so Play skips the turn, removes the highlight and starts
  // the flight.
  anim.Play();
  expect(bottom().peek).toBe(false);
  await pass(1.5);
  expect(bottom()).toEqual({ large: [], strip, peek: false });
});

test('for a player who rejoins a round, the bottom cards appear without an animation', async () => {
  objectMgr.Single(ILastCardAnimBus).Clear();
  objectMgr.Single(ILastCardBus).UpdateLastCard({ id: 3, cards: cards('A♦sA♠') });
  objectMgr.Single(ILastCardAnimBus).PlayEnd();
  await pass(0.05);
  expect(bottom()).toEqual({ large: [], strip, peek: false });
  // PlayEnd puts the views into their final state without touching the shown flag.
  expect(objectMgr.Single(ILastCardAnimBus).isShowed()).toBe(false);
});
