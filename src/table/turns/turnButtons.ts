import { type Class, Component, type Toggle } from '../../engine';
import { AutoBind, joinIn, objectMgr } from '../../framework';
import { type IStateView, IStateViewBus, OperationView, StateView } from '../../toolkit';
import { ICardsSelectModel } from '../cards/interfaces';
import {
  IAutoCardTipModel,
  ICardTipBus,
  ICompareBus,
  IOutCardsTri,
  ITargetCardsModel,
} from '../plays/interfaces';
import { RoundState } from '../round/roundState';
import { IOwnTokenBus, Place } from '../seats/interfaces';
import {
  ICountDownBus,
  type ICountDownModel,
  type IOperationBus,
  type IOperationModel,
  IOutCardOpView,
  IOutCardOpViewBus,
  ISystemOpState,
  IUserOperationBus,
  IUserOperationView,
  TurnButtons,
} from './interfaces';

/** Controls a panel that is visible only during the player's turn. */
abstract class OperationBus implements IOperationBus {
  Process({ id, state }: IOperationModel): void {
    const isOwn = objectMgr.Single(IOwnTokenBus).Test({ id });
    this.processInternal({ id, state: isOwn ? state : TurnButtons.None });
  }

  protected processInternal(model: IOperationModel): void {
    objectMgr.Single(IStateViewBus).SetState(this.getOperationIViewType(), model);
  }

  protected abstract getOperationIViewType(): Class<IStateView>;
}

/** Shows only the pass button if no cards in the hand beat the play on the table. */
@RoundState(IUserOperationBus)
export class UserOperationBus extends OperationBus implements IUserOperationBus {
  /** The buttons for the current turn. */
  private offered: IOperationModel = { id: Place.Nobody, state: TurnButtons.None };

  /** After a snapshot without the remaining time, the next message has to start the countdown. */
  isCurrent({ id, lastTime }: ICountDownModel): boolean {
    return id === this.offered.id && (lastTime <= 0 || objectMgr.Single(ICountDownBus).isRunning);
  }

  MasterState(id: number): void {
    this.Process({ id, state: TurnButtons.Call });
  }

  OutCardState(id: number): void {
    this.Process({ id, state: TurnButtons.Play });
  }

  PassState(id: number): void {
    this.Process({ id, state: TurnButtons.PassOnly });
  }

  Sent(): void {
    super.processInternal({ ...this.offered, state: TurnButtons.None });
  }

  Refused(): void {
    super.processInternal(this.offered);
  }

  protected override processInternal({ id, state }: IOperationModel): void {
    const tips = objectMgr.Single(ICardTipBus);
    const mustPass = state === TurnButtons.Play && !tips.tipable;
    if (state === TurnButtons.Play && !mustPass) tips.AutoRun();
    this.offered = { id, state: mustPass ? TurnButtons.PassOnly : state };
    super.processInternal(this.offered);
    // The player needs no buttons, because the client plays the last cards automatically.
    if (state === TurnButtons.Play && objectMgr.Single(ISystemOpState).isAutoOut) this.Sent();
  }

  protected getOperationIViewType(): Class<IStateView> {
    return IUserOperationView;
  }
}

export class UserOperationJoin extends joinIn(IUserOperationView, StateView) {}

/** The play button. Disabled until the selected cards form a valid play. */
export class OutCardOpView extends OperationView implements IOutCardOpView {
  start(): void {
    this.onClick.Add(() => objectMgr.Single(IOutCardsTri).Do());
    objectMgr.AddToNewed(IOutCardOpView, this);
  }

  /** Checks the selection again, because it may have changed while the button was hidden. */
  onEnable(): void {
    this.clickable = false;
    objectMgr.Single(ICompareBus).Process(objectMgr.Single(ICardsSelectModel));
  }
}

@AutoBind(IOutCardOpViewBus)
export class OutCardOpViewBus implements IOutCardOpViewBus {
  Process(enabled: boolean): void {
    for (const view of objectMgr.GetNewedObjects(IOutCardOpView)) view.clickable = enabled;
  }
}

const pass = () => objectMgr.Single(IOutCardsTri).Pass();

/** The pass button. Disabled if the player leads. */
export class PassCardBtn extends OperationView {
  private target!: ITargetCardsModel;

  start(): void {
    this.target = objectMgr.Single(ITargetCardsModel);
    this.onClick.Add(pass);
  }

  update(): void {
    this.clickable = this.target.cards.length > 0;
  }
}

/** The pass button for a player who cannot beat the play on the table. */
export class JustPassCardBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(pass);
  }
}

export class CardTipBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => objectMgr.Single(ICardTipBus).Run());
  }
}

/** The check box for automatic hints. */
export class AutoTipToggle extends Component {
  toggle!: Toggle;
  private tip!: IAutoCardTipModel;

  start(): void {
    this.tip = objectMgr.Single(IAutoCardTipModel);
    this.write();
    this.toggle.node.on('toggle', () => this.write());
  }

  private write(): void {
    this.tip.isAuto = this.toggle.checked;
  }
}
