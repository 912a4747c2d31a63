/*
 * Measures how fast the rules module classifies card sets and lists hints, using hands dealt from
 * fixed seeds so that runs stay comparable.
 */
import { shuffled } from '../server/deal';
import { randomFrom } from '../server/random';
import { CardsCompositionInfo, DDZRule } from '../src/rules';
import { cards, classify } from './ruleCards';
import { faces } from './serverCards';

/** Returns how many items per second `work` can process. The first pass only warms up the compiler. */
function rate<T>(items: T[], work: (item: T) => void, seconds = 0.5) {
  let speed = 0;
  for (let pass = 0; pass < 2; pass++) {
    const start = performance.now();
    let calls = 0;
    // The clock is read only between full passes over the items, so a run can overshoot the limit;
    // the rate therefore divides by the time really elapsed.
    for (; performance.now() - start < seconds * 1000; calls += items.length) items.forEach(work);
    speed = (calls / (performance.now() - start)) * 1000;
  }
  return speed;
}

export function benchRules() {
  const hands = Array.from({ length: 500 }, (_, seed) => {
    const { hands, bottom } = shuffled(randomFrom(seed));
    // Text links the server's card numbers to the card objects of the rules; the dealt suits are
    // lost on the way.
    return cards(faces([...hands[0]!, ...bottom]));
  });
  const sets = hands.flatMap(hand => [1, 2, 3, 4, 5, 6, 8, 10].map(size => hand.slice(0, size)));
  const plays = ['3', '33', '3334', '34567', '33344489'].map(classify);
  // Pairs 500 hands with 5 plays, which gives 2500 turns.
  const turns = hands.flatMap(hand => plays.map(play => ({ hand, play })));
  return {
    playsPerSecond: rate(sets, cards => DDZRule.getTakeCardsType(new CardsCompositionInfo(cards))),
    hintListsPerSecond: rate(turns, ({ hand, play }) =>
      DDZRule.getPromptTakeCard(new CardsCompositionInfo(hand), play),
    ),
  };
}
