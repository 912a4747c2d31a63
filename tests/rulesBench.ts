import { CardFactory, CardsCompositionInfo, DDZRule } from '../src/rules';

/** Returns how many items per second `work` can process. The first pass only warms up the compiler. */
function rate<T>(items: T[], work: (item: T) => void, seconds = 0.5) {
  let speed = 0;
  for (let pass = 0; pass < 2; pass++) {
    const start = performance.now();
    let calls = 0;
    for (; performance.now() - start < seconds * 1000; calls += items.length) items.forEach(work);
    speed = (calls / (performance.now() - start)) * 1000;
  }
  return speed;
}

export function benchRules() {
  const hands = Array.from({ length: 500 }, () => {
    CardFactory.reset();
    return CardFactory.create(20);
  });
  const sets = hands.flatMap(hand => [1, 2, 3, 4, 5, 6, 8, 10].map(size => hand.slice(0, size)));
  const plays = [[0], [0, 13], [0, 13, 26, 1], [0, 1, 2, 3, 4], [0, 13, 26, 1, 14, 27, 5, 6]].map(indexes =>
    DDZRule.getTakeCardsType(new CardsCompositionInfo(CardFactory.getCards(indexes))),
  );
  const turns = hands.flatMap(hand => plays.map(play => ({ hand, play })));
  return {
    playsPerSecond: rate(sets, cards => DDZRule.getTakeCardsType(new CardsCompositionInfo(cards))),
    hintListsPerSecond: rate(turns, ({ hand, play }) =>
      DDZRule.getPromptTakeCard(new CardsCompositionInfo(hand), play),
    ),
  };
}
