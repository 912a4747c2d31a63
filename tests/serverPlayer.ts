import { deck, strength } from '../server/cards';
import { type Core, createCore } from '../server/core';
import { framed, text, unframe } from '../server/frames';
import { proto } from '../src/protocol';

export const utf8 = (value: string) => new TextEncoder().encode(value);

interface Coded {
  readonly code: number;
}
/** What may be sent with the fields of `G`. */
interface Writes<G> extends Coded {
  encode(message: G): { finish(): Uint8Array };
}
interface Reads<T> extends Coded {
  decode(body: Uint8Array): T;
}

export const codesOf = (messages: readonly Coded[]) => messages.map(({ code }) => code);

/** A player without a client: speaks the protocol and remembers what he heard. */
export class TestPlayer {
  readonly heard: { code: number; body: Uint8Array }[] = [];
  open = true;
  uid = 0;
  seat = -1;
  tableId = '';
  private readonly connection: ReturnType<Core['open']>;

  constructor(core: Core) {
    this.connection = core.open({
      origin: 'http://test',
      send: bytes => {
        const { code, body } = unframe(bytes) ?? { code: -1, body: bytes };
        this.heard.push({ code, body });
      },
      drop: () => {
        this.open = false;
      },
    });
    setInterval(() => this.raw(''), 20_000); // only shows that he is there
  }

  raw(data: string | Uint8Array) {
    this.connection.receive(data);
  }

  send<G>(type: Writes<G>, message: G) {
    this.raw(framed(type.code, type.encode(message).finish()));
  }

  /** All messages of a kind so far. */
  all<T>(type: Reads<T>): T[] {
    return this.heard.filter(({ code }) => code === type.code).map(({ body }) => type.decode(body));
  }

  last<T>(type: Reads<T>): T {
    const found = this.all(type).at(-1);
    if (!found) throw new Error(`nothing heard of 0x${type.code.toString(16)}`);
    return found;
  }

  /** Asks the platform and gives its reply. */
  ask<G>(type: Writes<G>, message: G) {
    this.send(type, message);
    // These replies all look alike.
    const reply = { code: type.code, decode: (body: Uint8Array) => proto.AckTaskList.decode(body) };
    return JSON.parse(text(this.last(reply).jsonResp));
  }

  login(stored?: { user_id: number; token: string }) {
    const header = stored && { user_id: utf8(`${stored.user_id}`), token: utf8(stored.token) };
    const { code, data } = this.ask(proto.ReqAutoLogin, { header });
    const { uid, tableId } = this.last(proto.AckAutoLogin);
    this.uid = uid;
    this.tableId = text(tableId);
    return { code, user_id: Number(data?.user_id), token: data?.token };
  }

  /** Sits down at the own table, or at a new one. */
  enter() {
    this.send(proto.ReqEnterRoom, {
      userId: this.uid,
      roomId: 1,
      mapId: 0,
      tableId: utf8(this.tableId),
    });
    this.tableId = text(this.last(proto.AckEnterRoom).tableId);
    this.send(proto.ReqEnterTable, {
      userId: this.uid,
      tableId: utf8(this.tableId),
      tableMapId: 7,
    });
    const entered = this.last(proto.AckEnterTable);
    this.seat = entered.seatNo;
    return entered;
  }

  get stamp() {
    return { tableId: utf8(this.tableId), tableMapId: 7, seatNo: this.seat, userId: this.uid };
  }

  bid(callScore: number) {
    this.send(proto.ReqCallScore, { ...this.stamp, callScore });
  }

  /** Own cards, as far as the notices tell. */
  get hand() {
    const landlord = this.all(proto.NotConfirmKing).at(-1);
    const played = this.all(proto.NotDiscard).flatMap(each => each.discards);
    const dealt = this.last(proto.NotDealCard).cards;
    const cards = landlord?.dealseat === this.seat ? [...dealt, ...landlord.bottomCard] : dealt;
    return cards.filter(card => !played.includes(card));
  }

  /** Plays cards named by rank; gives the result. */
  play(cardType: number, named: string) {
    return this.discard(cardType, pick(this.hand, named));
  }

  discard(cardType: number, discards: number[]) {
    this.send(proto.ReqDiscard, { ...this.stamp, cardType, discards });
    return this.last(proto.AckDiscard).result;
  }
}

/** A player in the hall of a server of his own. */
export function logIn(newPlayers = false) {
  const core = createCore();
  core.set({ newPlayers });
  const player = new TestPlayer(core);
  player.login();
  const get = (type: Parameters<typeof player.ask>[0]) => player.ask(type, {}).data;
  const claim = (type: number, ad_type: string, id = '') =>
    player.ask(proto.ReqAuxiliaryReward, {
      auxiliary_type: type,
      auxiliary_sub_id: utf8(id),
      ad_type: utf8(ad_type),
    });
  return { core, player, account: core.accounts[0]!, get, claim };
}

const ranks = '3 4 5 6 7 8 9 10 J Q K A 2 x X'.split(' ');
export const ranksOf = (cards: readonly number[]) => cards.map(card => ranks[strength(card)]).join(' ');

/** Cards named by rank, x and X being the jokers; no card is given out twice. */
export function cardsOf<T extends string[]>(...hands: T): { [hand in keyof T]: number[] };
export function cardsOf(...hands: string[]): number[][] {
  const left = [...deck];
  return hands.map(hand =>
    hand.split(' ').flatMap(rank => {
      const at = left.findIndex(card => ranks[strength(card)] === rank);
      if (at < 0) throw new Error(`no ${rank} left for ${hand}`);
      return left.splice(at, 1);
    }),
  );
}

/** Cards of a hand by rank. */
export function pick(hand: readonly number[], named: string): number[] {
  const left = [...hand];
  return named.split(' ').flatMap(rank => {
    const at = left.findIndex(card => ranks[strength(card)] === rank);
    return at < 0 ? [] : left.splice(at, 1);
  });
}
