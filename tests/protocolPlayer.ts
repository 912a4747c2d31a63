import { type Core, createCore } from '../server/core';
import { frame, text, unframe } from '../server/frames';
import { proto } from '../src/protocol';
import { pick } from './serverCards';

export const utf8 = (value: string) => new TextEncoder().encode(value);

interface Coded {
  readonly name: string;
  readonly code: number;
}
interface Encoder<M> extends Coded {
  encode(message: M): { finish(): Uint8Array };
}
interface Decoder<M> extends Coded {
  decode(body: Uint8Array): M;
}

export const namesOf = (messages: readonly Pick<Coded, 'name'>[]) => messages.map(({ name }) => name);

/** The names of the messages that the server sends. A reply can have the same code as its request. */
const names = new Map<number, string>(
  Object.values(proto).flatMap(type =>
    'code' in type && !type.name.startsWith('Req') ? [[type.code, type.name]] : [],
  ),
);

/** Plays without the client: sends encoded requests, and records the messages from the server. */
export class ProtocolPlayer {
  readonly received: { name: string; code: number; body: Uint8Array }[] = [];
  open = true;
  uid = 0;
  seat = -1;
  tableId = '';
  /** Keeps the connection alive. The content of the messages does not matter. */
  readonly heartbeat = setInterval(() => this.raw(''), 20_000);
  private readonly connection: ReturnType<Core['open']>;

  constructor(core: Core) {
    this.connection = core.open({
      origin: 'http://test',
      send: bytes => {
        const { code, body } = unframe(bytes) ?? { code: -1, body: bytes };
        this.received.push({ name: names.get(code) ?? `${code}`, code, body });
      },
      drop: () => {
        this.open = false;
      },
    });
  }

  raw(data: string | Uint8Array) {
    this.connection.receive(data);
  }

  send<M>(type: Encoder<M>, message: M) {
    this.raw(frame(type.code, type.encode(message).finish()));
  }

  /** Returns all messages of this type that the player has received. */
  all<M>(type: Decoder<M>): M[] {
    return this.received.filter(({ code }) => code === type.code).map(({ body }) => type.decode(body));
  }

  last<M>(type: Decoder<M>): M {
    const found = this.all(type).at(-1);
    if (!found) throw new Error(`the player has received no ${type.name}`);
    return found;
  }

  /** Sends a request and returns the decoded `jsonResp` of the reply. */
  ask<M>(type: Encoder<M>, message: M) {
    this.send(type, message);
    // `jsonResp` has the same field number in all replies, so `AckTaskList` can decode any of them.
    const reply = {
      name: `reply to ${type.name}`,
      code: type.code,
      decode: (body: Uint8Array) => proto.AckTaskList.decode(body),
    };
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

  /** Enters the player's current table, or a new table if there is none. */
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

  /** The player's hand, derived from the notifications that the player has received. */
  get hand() {
    const landlord = this.all(proto.NotConfirmKing).at(-1);
    const played = this.all(proto.NotDiscard).flatMap(each => each.discards);
    const dealt = this.last(proto.NotDealCard).cards;
    const cards = landlord?.dealseat === this.seat ? [...dealt, ...landlord.bottomCard] : dealt;
    return cards.filter(card => !played.includes(card));
  }

  /** Returns the result code of the reply: 0 if the play is accepted. */
  play(cardType: number, cards: string) {
    this.send(proto.ReqDiscard, { ...this.stamp, cardType, discards: pick(this.hand, cards) });
    return this.last(proto.AckDiscard).result;
  }
}

/** Starts a new server and logs a player in. */
export function logIn(newPlayers = false) {
  const core = createCore();
  core.set({ newPlayers });
  const player = new ProtocolPlayer(core);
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
