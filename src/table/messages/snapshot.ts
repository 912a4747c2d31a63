import { IMoneyBus, ToBytes, ToStr } from '../../connection';
import { log } from '../../engine';
import {
  bindProto,
  encodes,
  type IDeserializable,
  IProto,
  objectMgr,
  protoRef,
  protoType,
} from '../../framework';
import { IGuideCtrl } from '../../guide/interfaces';
import type { IRecorderButton } from '../../hall/gifts/interfaces';
import type { IWithDrawTipModel } from '../../hall/withdrawal/interfaces';
import { proto } from '../../protocol';
import type { IScore } from '../bidding/interfaces';
import { type ICards, type IRecorder, IRecorderConvert, type MaybeCards } from '../cards/interfaces';
import { GameState, ITableInfo } from '../round/interfaces';
import {
  type ICardCountModel,
  type IMondyTipModel,
  IOwnTokenBus,
  IOwnUserModel,
  type IPlayerModel,
  type IToken,
  Place,
  Result,
} from '../seats/interfaces';
import { type ICountDownModel, type IOperationModel, WhoPlays } from '../turns/interfaces';
import { ICardConvert, ICountDownConvert, ILastCardConvert, ITokenConvert } from './interfaces';

/** Requests a snapshot of the table. */
@protoType(proto.ReqEnterTable.code)
export class IEnterTableReq extends IProto {}

export const EnterTableSerializabler = encodes(IEnterTableReq, proto.ReqEnterTable, request => {
  const { id, mapId } = objectMgr.Single(ITableInfo);
  request.userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
  request.tableId = ToBytes(id);
  request.tableMapId = mapId;
  request.goldCoin = 1000000;
  request.seatNo = 0;
  if (objectMgr.Single(IGuideCtrl).isRunConfig4) request.guide_flag = true;
});

/** The complete state of a table. Lists have one entry for each seat. */
export interface Snapshot {
  tableId: string;
  roundId: string;
  score: IScore;
  /** `id` is the seat whose turn it is, and `state` is a `GameState`. */
  gameState: IOperationModel;
  countDown: ICountDownModel;
  players: IPlayerModel[];
  /** The player's hand. */
  cards: ICards;
  cardCounts: ICardCountModel[];
  outCards: ICards[];
  golds: IMondyTipModel[];
  /** For each seat, who plays: its player or the server. The `state` of each model is a `WhoPlays`. */
  systemStates: IOperationModel[];
  recorder?: IRecorder;
  recorderCount?: IRecorderButton;
  masterToken: IToken;
  lastCards: MaybeCards;
  cardLookerCount?: number;
  withdrawTips: IWithDrawTipModel[];
}

@protoRef(IEnterTableReq)
export class IEnterTableRes extends IProto {
  /** The result code of the server. The client does not read it, because servers use different codes. */
  result!: number;
  /** Undefined if the player has no seat yet. */
  table?: Snapshot;
}

const CONFIRMED = 1;

@bindProto(IEnterTableRes)
export class EnterTableDeserializabler implements IDeserializable<IEnterTableRes> {
  Deserialize(body: Uint8Array): IEnterTableRes {
    const answer = proto.AckEnterTable.decode(body);
    log('EnterTableDeserializabler', answer);
    const { result, seatNo, table } = answer;
    if (!table?.chairs.some(chair => chair.seatNo === seatNo)) return { result };
    return { result, table: this.toSnapshot(answer, table) };
  }

  private toSnapshot(
    { seatNo, norvikStartGameData: owned }: proto.AckEnterTable,
    table: proto.Table,
  ): Snapshot {
    // The player's seat must be set first, because the conversion of all other seats depends on it.
    objectMgr.Single(ITokenConvert).seat = seatNo;

    const { chairs, activeSeat, remainingTime } = table;
    const countDown = objectMgr
      .Single(ICountDownConvert)
      .toModel({ nextSeat: activeSeat, countdown: remainingTime });
    const state = this.getTableState(table);
    const hands = this.toCards(chairs, 'cards');
    return {
      tableId: ToStr(table.tableId) || objectMgr.Single(ITableInfo).id,
      roundId: ToStr(table.roundId),
      score: { value: table.baseScore },
      gameState: { id: countDown.id, state },
      countDown,
      players: this.toPlayers(chairs),
      cards: hands.find(hand => objectMgr.Single(IOwnTokenBus).Test(hand))!,
      cardCounts: hands.map(({ id, cards }) => ({ id, count: cards.length })),
      outCards: this.toCards(chairs, 'discard'),
      golds: chairs.map(chair => ({ id: this.toToken(chair), mondy: chair.money, win: Result.Win })),
      systemStates: chairs.map(chair => ({
        id: this.toToken(chair),
        state: this.getChairState(chair, state),
      })),
      recorder: objectMgr.Single(IRecorderConvert).toModel(table.leftCard),
      recorderCount: owned && { count: owned.card_recorder_num },
      masterToken: { id: this.getMasterToken(chairs) },
      lastCards: objectMgr.Single(ILastCardConvert).getLastCard(table.finalCards),
      cardLookerCount: owned?.watch_hand_num,
      withdrawTips: chairs.map(chair => ({
        id: this.toToken(chair),
        money: chair.user?.extractAmount ?? 0,
      })),
    };
  }

  private toToken({ seatNo }: proto.Chair): number {
    return objectMgr.Single(ITokenConvert).toLocal(seatNo);
  }

  private getTableState({ gamePhase }: proto.Table): number {
    return gamePhase - proto.GamePhase.Bidding;
  }

  private toPlayers(chairs: readonly proto.Chair[]): IPlayerModel[] {
    return chairs.map(chair => {
      const id = this.toToken(chair);
      // `IOwnUserModel` always has the latest data of the signed-in player.
      if (objectMgr.Single(IOwnTokenBus).Test({ id })) {
        return { id, info: objectMgr.Single(IOwnUserModel).userInfo };
      }
      const { position, avatar, goldCoin } = chair.user ?? new proto.User();
      const money = objectMgr.Single(IMoneyBus).ToView(goldCoin);
      return { id, info: { name: ToStr(position), headUrl: ToStr(avatar), money } };
    });
  }

  private toCards(chairs: readonly proto.Chair[], field: 'cards' | 'discard'): ICards[] {
    const convert = objectMgr.Single(ICardConvert);
    return chairs.map(chair => ({ id: this.toToken(chair), cards: convert.ToLocals(chair[field]) }));
  }

  private getChairState({ status }: proto.Chair, gameState: number): WhoPlays {
    if (status >= proto.ChairStatus.InTrust) return WhoPlays.Server;
    return gameState <= GameState.Playing ? WhoPlays.Player : WhoPlays.Nobody;
  }

  private getMasterToken(chairs: readonly proto.Chair[]): number {
    const landlord = chairs.find(({ king }) => king === CONFIRMED);
    return landlord ? objectMgr.Single(ITokenConvert).toRemote(landlord.seatNo) : Place.Nobody;
  }
}
