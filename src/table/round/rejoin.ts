import { IHeartbeat } from '../../connection';
import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { IRecorderButtonBus } from '../../hall/gifts/interfaces';
import { IWithDrawTipBus } from '../../hall/withdrawal/interfaces';
import { IMasterBus, IMasterModel, IScoreBus } from '../bidding/interfaces';
import { isKnownDeal } from '../cards/bottomCards';
import {
  ICardLookerBus,
  type ICards,
  ICardsBus,
  ILastCardAnimBus,
  ILastCardBus,
  ILastCardsModel,
  IOwnCardsViewAnimBus,
  IRecorderBus,
} from '../cards/interfaces';
import { IEnterTableRes, type Snapshot } from '../messages/snapshot';
import { IOutCardBus, ITargetCardsModel } from '../plays/interfaces';
import {
  ICardCountBus,
  IMoneyTipBus,
  IOwnTokenBus,
  IPlayerBus,
  IPlayersModel,
  IReachTipBus,
} from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import {
  ICountDownBus,
  ISystemOpBus,
  ISystemOpState,
  IUserOperationBus,
  IUserOperationTipBus,
} from '../turns/interfaces';
import {
  AppUIType,
  GameState,
  IClearBus,
  ILoginBus,
  IMatchBus,
  IRoundModel,
  ITableInfoBus,
} from './interfaces';
import { whereabouts } from './whereabouts';

@AutoBind(ILoginBus)
export class LoginBus implements ILoginBus {
  private isFirst = true;

  Process(): void {
    log(this.isFirst && !objectMgr.Single(ITableInfoBus).isInTable ? 'LoginBus' : 'ReconnectLoginBus');
    this.isFirst = false;
    objectMgr.Single(IHeartbeat).Start();
    whereabouts.login();
  }
}

/** Renders a snapshot of the table. */
@autoJoin(IEnterTableRes)
export class EnterTableDealer implements IProtoDealer<IEnterTableRes> {
  Deal(_net: INet, { table }: IEnterTableRes): void {
    log('EnterTableDealer', table);
    if (table) whereabouts.enter(table, table.gameState.state, () => this.show(table));
    else whereabouts.missTable();
  }

  private show(table: Snapshot): void {
    const round = objectMgr.Single(IRoundModel);
    // The last round may have ended without a settlement.
    if (round.value !== table.roundId) objectMgr.Single(IClearBus).Clear();
    // If nobody bids, the server deals again in the same round.
    if (!isKnownDeal(table.cards.cards)) objectMgr.Single(ILastCardsModel).models = [];
    round.value = table.roundId;
    objectMgr.Single(ITargetCardsModel).Clear();
    objectMgr.Single(IOwnCardsViewAnimBus).setGameState(table.gameState.state);
    this.DealInternal(table);
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Game);
  }

  private DealInternal(table: Snapshot): void {
    const { state } = table.gameState;
    objectMgr.Single(ISystemOpState).Clear(); // `isAutoOut` is recalculated after the player's next play
    objectMgr.Single(ICountDownBus).Process(table.countDown);
    log('EnterTableDealer.sys', table.systemStates);
    const own = table.systemStates.find(seat => objectMgr.Single(IOwnTokenBus).Test(seat));
    log('EnterTableDealer.playstate', own);
    if (own) objectMgr.Single(ISystemOpBus).Process(own);

    objectMgr.Single(IPlayersModel).array = table.players;
    objectMgr.Single(IPlayerBus).Process(table.players);
    objectMgr.Single(IMasterModel).id = table.masterToken.id; // affects the layout of the player's hand
    objectMgr.Single(ICardsBus).Process(table.cards);
    objectMgr.Single(ICardCountBus).Process(table.cardCounts);
    log(table.outCards);
    for (const play of this.inPlayOrder(table)) objectMgr.Single(IOutCardBus).MuteProcess(play);
    if (state === GameState.Settled) objectMgr.Single(IMoneyTipBus).Process(table.golds);
    log('EnterTableDealer', table.gameState);
    if (state >= GameState.Bidding) objectMgr.Single(IMatchBus).Do();
    objectMgr.Single(IScoreBus).Process(table.score);
    // `gameState` also determines the visible buttons: `GameState` and `TurnButtons` use the same numbers.
    objectMgr.Single(IUserOperationBus).Process({ ...table.gameState });

    const recorder = objectMgr.Single(IRecorderBus);
    recorder.Process(table.recorder);
    if (table.recorderCount) objectMgr.Single(IRecorderButtonBus).Process(table.recorderCount);
    recorder.openRecorderView(state > GameState.Bidding);
    this.processMasterAndLastCard(table);
    if (table.cardLookerCount !== undefined) objectMgr.Single(ICardLookerBus).Process(table.cardLookerCount);
    objectMgr.Single(IReachTipBus).SavePlayersMoney();
    objectMgr.Single(IWithDrawTipBus).Process(table.withdrawTips);
  }

  /**
   * Sorts the plays on the table from oldest to newest. The oldest one belongs to the seat whose turn it is.
   */
  private inPlayOrder({ outCards, gameState: { id } }: Snapshot): ICards[] {
    if (id < 0) return outCards;
    const turnsAgo = (play: ICards) => 3 - ((play.id - id + 3) % 3);
    return [...outCards].sort((a, b) => turnsAgo(b) - turnsAgo(a));
  }

  private processMasterAndLastCard({ gameState, lastCards, masterToken: token }: Snapshot): void {
    // The snapshot may lack bottom cards that the player has already seen.
    const { models: seen } = objectMgr.Single(ILastCardsModel);
    const { id, cards = seen.length ? seen : undefined } = lastCards;
    const bottom = objectMgr.Single(ILastCardBus);
    if (gameState.state === GameState.Bidding || (gameState.state > GameState.Bidding && !cards)) {
      // The deal usually calls `Clear`, but the client may have missed the deal.
      objectMgr.Single(ILastCardAnimBus).Clear();
      bottom.Process({ id, cards });
    } else if (cards) {
      bottom.UpdateLastCard({ id, cards });
    }
    const tips = objectMgr.Single(IUserOperationTipBus);
    tips.Clear(); // the tips belong to earlier turns
    if (token.id >= 0) objectMgr.Single(IMasterBus).Process({ token, isReInGame: true });
    if (token.id === gameState.id) tips.Clear(); // the countdown takes the place of the tip
    log('setMaster', 'masterToken', token, 'lastCards.cards', cards);
  }
}
