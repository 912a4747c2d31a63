import { IMoneyBus, ToBytes, ToStr } from '../../connection';
import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  encodes,
  type IDeserializable,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoRef,
  protoType,
} from '../../framework';
import { IGuideCtrl } from '../../guide/interfaces';
import { type IRecorderButton, IRecorderButtonBus } from '../../hall/gifts/interfaces';
import { IWithDrawTipBus, type IWithDrawTipModel } from '../../hall/withdrawal/interfaces';
import { proto } from '../../protocol';
import { IToastBus } from '../../toolkit';
import { IMasterBus, type IScore, IScoreBus } from '../bidding/interfaces';
import {
  ICardLookerBus,
  type ICards,
  ICardsBus,
  ILastCardAnimBus,
  ILastCardBus,
  IOwnCardsViewAnimBus,
  type IRecorder,
  IRecorderBus,
  IRecorderConvert,
  type MaybeCards,
} from '../cards/interfaces';
import { IOutCardBus, ITargetCardsModel } from '../plays/interfaces';
import {
  AppUIType,
  GameState,
  IClearBus,
  IGameingBus,
  IHomeBus,
  IMatchBus,
  IRoundModel,
  ITableBus,
} from '../round/interfaces';
import {
  ICardCountBus,
  type ICardCountModel,
  type IMondyTipModel,
  IMoneyTipBus,
  IOwnTokenBus,
  IOwnUserModel,
  IPlayerBus,
  type IPlayerModel,
  IPlayersModel,
  IReachTipBus,
  type IToken,
  Place,
  Result,
} from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import {
  ICountDownBus,
  type ICountDownModel,
  type IOperationModel,
  ISystemOpBus,
  ISystemOpState,
  IUserOperationBus,
  IUserOperationTipBus,
  WhoPlays,
} from '../turns/interfaces';
import { ICardConvert, ICountDownConvert, ILastCardConvert, ITableInfo, ITokenConvert } from './interfaces';

/** Asks for everything there is to see at the table. */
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

/** The whole table. Lists have one entry for each seat. */
interface Snapshot {
  tableId: string;
  roundId: string;
  score: IScore;
  /** Who acts, and how far the round is, as in `GameState`. */
  gameState: IOperationModel;
  countDown: ICountDownModel;
  players: IPlayerModel[];
  /** The own hand. */
  cards: ICards;
  cardCounts: ICardCountModel[];
  outCards: ICards[];
  golds: IMondyTipModel[];
  /** The states are `WhoPlays`. */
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
  /** Other than 0: the player has no seat. */
  result!: number;
  /** Absent as long as the server looks for a table. */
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
    objectMgr.Single(ITokenConvert).seat = seatNo; // first: all seats below are told from the own one

    const { chairs, activeSeat, remainingTime } = table;
    const countDown = objectMgr
      .Single(ICountDownConvert)
      .toModel({ nextSeat: activeSeat, countdown: remainingTime });
    const state = this.getTableState(table);
    const hands = this.toCards(chairs, 'cards');
    return {
      tableId: ToStr(table.tableId),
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

  /** The own seat has the very record of the own user. */
  private toPlayers(chairs: readonly proto.Chair[]): IPlayerModel[] {
    return chairs.map(chair => {
      const id = this.toToken(chair);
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

/** Paints the table as it stands, before the first deal or in the middle of a round. The order counts. */
@autoJoin(IEnterTableRes)
export class EnterTableDealer implements IProtoDealer<IEnterTableRes> {
  Deal(_net: INet, { result, table }: IEnterTableRes): void {
    log('EnterTableDealer', table);
    if (table) this.show(table);
    else if (result !== 0) this.leave();
  }

  private show(table: Snapshot): void {
    // A login or a refusal since the start may have led him back to the hall.
    const info = objectMgr.Single(ITableInfo);
    info.id = table.tableId || info.id;
    objectMgr.Single(IGameingBus).Run();
    objectMgr.Single(IHomeBus).Show(false);
    const round = objectMgr.Single(IRoundModel);
    if (round.value !== table.roundId) objectMgr.Single(IClearBus).Clear(); // however the last one ended
    round.value = table.roundId;
    objectMgr.Single(ITargetCardsModel).Clear();
    objectMgr.Single(IOwnCardsViewAnimBus).setGameState(table.gameState.state);
    this.DealInternal(table);
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Game);
  }

  private leave(): void {
    objectMgr.Single(ITableInfo).id = '';
    objectMgr.Single(ITableBus).Clear();
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
    objectMgr.Single(IToastBus).Show('网络异常，请稍后再试');
  }

  private DealInternal(table: Snapshot): void {
    const { state } = table.gameState;
    objectMgr.Single(ISystemOpState).isAutoOut = false; // the next own play decides it anew
    objectMgr.Single(ICountDownBus).Process(table.countDown);
    const own = table.systemStates.find(seat => objectMgr.Single(IOwnTokenBus).Test(seat));
    log('EnterTableDealer.playstate', own);
    if (own) objectMgr.Single(ISystemOpBus).Process(own);

    objectMgr.Single(IPlayersModel).array = table.players;
    objectMgr.Single(IPlayerBus).Process(table.players);
    objectMgr.Single(ICardsBus).Process(table.cards);
    objectMgr.Single(ICardCountBus).Process(table.cardCounts);
    for (const play of this.inTurn(table)) objectMgr.Single(IOutCardBus).MuteProcess(play);
    if (state === GameState.Settled) objectMgr.Single(IMoneyTipBus).Process(table.golds);
    if (state >= GameState.Bidding) objectMgr.Single(IMatchBus).Do();
    objectMgr.Single(IScoreBus).Process(table.score);
    objectMgr.Single(IUserOperationBus).Process({ ...table.gameState }); // which have the number of the state

    const recorder = objectMgr.Single(IRecorderBus);
    recorder.Process(table.recorder);
    if (table.recorderCount) objectMgr.Single(IRecorderButtonBus).Process(table.recorderCount);
    if (state > GameState.Bidding) recorder.openRecorderView(true);
    this.processMasterAndLastCard(table);
    if (table.cardLookerCount !== undefined) objectMgr.Single(ICardLookerBus).Process(table.cardLookerCount);
    objectMgr.Single(IReachTipBus).SavePlayersMoney();
    objectMgr.Single(IWithDrawTipBus).Process(table.withdrawTips);
  }

  /** The plays as they were made: the seat that acts now has been the first. */
  private inTurn({ outCards, gameState: { id } }: Snapshot): ICards[] {
    if (id < 0) return outCards;
    const place = (play: ICards) => (play.id - id + 3) % 3;
    return [...outCards].sort((a, b) => place(a) - place(b));
  }

  private processMasterAndLastCard({ gameState, lastCards, masterToken: token }: Snapshot): void {
    const { id, cards } = lastCards;
    const bottom = objectMgr.Single(ILastCardBus);
    if (gameState.state === GameState.Bidding) {
      objectMgr.Single(ILastCardAnimBus).Clear(); // as after the deal, which the player may have missed
      bottom.Process(lastCards);
    } else if (cards) {
      bottom.UpdateLastCard({ id, cards });
    }
    const tips = objectMgr.Single(IUserOperationTipBus);
    tips.Clear(); // they tell of turns long gone
    if (token.id >= 0) objectMgr.Single(IMasterBus).Process({ token, isReInGame: true });
    if (token.id === gameState.id) tips.Clear(); // his clock runs there
    log('setMaster', 'masterToken', token, 'lastCards.cards', cards);
  }
}
