/*
 * Turns events of the game into clip requests to `ISoundBus`. A play of cards is classified once
 * by `IRules` and then offered to each registered `ICardTypeSound`: one looks its type up in a
 * table, the other names the rank of a single card or a pair. Their types don't overlap, so no
 * play is announced by both. Bids, passes, low card counts and named effects skip this step and
 * build their path directly from the value they are given.
 */
import { AutoBind, type IBinder, objectMgr } from '../../framework';
import { ISoundBus, type ISoundModel } from '../../toolkit';
import { type ICards, ICardViewBus, Suit } from '../cards/interfaces';
import { IRules, RuleType } from '../plays/interfaces';
import {
  ICallScoreSound,
  ICardCountSound,
  ICardTypeSound,
  IGameSound,
  IOutCardSound,
  IPassSound,
} from './interfaces';

/**
 * The clips of a type are requested in the order listed. `One` and `Two` are absent because
 * `EqualSound` announces them.
 */
const clips: readonly [RuleType, string[]][] = [
  [RuleType.KingBomb, ['voice/KingBomb', 'sound/Bomb']],
  [RuleType.Bomb, ['voice/Bomb', 'sound/Bomb']],
  [RuleType.FourTwo, ['voice/FourTwo']],
  [RuleType.Four2One, ['voice/Four2One']],
  [RuleType.Three, ['voice/Three']],
  [RuleType.PlantOne, ['voice/Plant']],
  [RuleType.PlantTwo, ['voice/Plant']],
  [RuleType.ThreeOne, ['voice/ThreeOne']],
  [RuleType.ThreeTwo, ['voice/ThreeTwo']],
  [RuleType.SequenceThree, ['sound/SequenceThree', 'voice/Plant']],
  [RuleType.SequenceTwo, ['voice/SequenceTwo', 'sound/SequenceTwo']],
  [RuleType.SequenceOne, ['voice/SequenceOne', 'sound/SequenceOne']],
];

/** Announces the type of a play. */
export class CardTypeSound implements ICardTypeSound {
  /**
   * Static fields are initialised from top to bottom: `baseRuleUrl` needs this one, and `soundIds`
   * needs `baseRuleUrl`. Moving them would put "undefined" into the paths.
   */
  static readonly baseUrl = 'audios/game/';
  static readonly baseRuleUrl = `${CardTypeSound.baseUrl}rule/`;

  private static readonly soundIds = new Map<RuleType, ISoundModel[]>(
    clips.map(([type, names]) => [
      type,
      names.map(name => ({ url: CardTypeSound.baseRuleUrl + name, valume: 1 })),
    ]),
  );

  Play(type: RuleType): void {
    // A type without an entry gives an empty list and therefore silence.
    for (const model of CardTypeSound.soundIds.get(type) ?? []) objectMgr.Single(ISoundBus).Play(model);
  }
}

/** Announces the rank of a single card or a pair. */
export class EqualSound implements ICardTypeSound {
  Play(type: RuleType, { cards: [card] }: ICards): void {
    // The first card is enough, since both cards of a pair have the same rank. An empty play has
    // no first card and ends here.
    if (!card || (type !== RuleType.One && type !== RuleType.Two)) return;
    const values = objectMgr.Single(ICardViewBus);
    const joker = card.color === Suit.SmallJoker ? '_Small' : '_Big';
    // Jokers share the highest number and are told apart by colour, so only they get a suffix. The
    // small joker becomes "one/JOKER_Small", while a pair of tens becomes "two/10".
    const name = values.getNumName(card.num) + (card.num === values.getMaxNum() ? joker : '');
    const folder = type === RuleType.One ? 'one' : 'two';
    objectMgr.Single(ISoundBus).Play({ url: `${CardTypeSound.baseRuleUrl}voice/${folder}/${name}` });
  }
}

export class CardTypeSoundBinder implements IBinder {
  Bind(): void {
    objectMgr.AddToNewed(ICardTypeSound, new CardTypeSound());
    objectMgr.AddToNewed(ICardTypeSound, new EqualSound());
  }
}

@AutoBind(IOutCardSound)
export class OutCardSound implements IOutCardSound {
  Play(cards: ICards): void {
    // An empty list is a pass, which has its own sound in `PassSound`.
    if (cards.cards.length === 0) return;
    const { type } = objectMgr.Single(IRules).getRule(cards.cards);
    for (const voice of objectMgr.GetNewedObjects(ICardTypeSound)) voice.Play(type, cards);
  }
}

const play = (name: string) => objectMgr.Single(ISoundBus).Play({ url: CardTypeSound.baseUrl + name });

@AutoBind(IGameSound)
export class GameSound implements IGameSound {
  Play(name: string): void {
    play(`sound/${name}`);
  }
}

@AutoBind(ICallScoreSound)
export class CallScoreSound implements ICallScoreSound {
  Play(score: number): void {
    play(`voice/call${score}`);
  }
}

@AutoBind(ICardCountSound)
export class CardCountSound implements ICardCountSound {
  Play(count: number): void {
    // Other counts, including 0, stay silent.
    if (count === 1 || count === 2) play(`voice/only${count}`);
  }
}

/**
 * Number of pass clips, which are numbered from 0. A higher value needs further clips with the
 * next numbers.
 */
const PASSES = 5;

@AutoBind(IPassSound)
export class PassSound implements IPassSound {
  Play(): void {
    // `Math.random()` stays below 1, so the result runs from 0 to 4: 0.99 * 5 = 4.95 is rounded
    // down to 4.
    play(`voice/pass/${Math.floor(Math.random() * PASSES)}`);
  }
}
