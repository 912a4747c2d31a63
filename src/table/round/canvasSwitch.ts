import { Component, type Point, type SceneNode } from '../../engine';
import { joinIn, objectMgr } from '../../framework';
import { IPopEnent } from '../../hall/reports/interfaces';
import { AStateMark, AStateView } from '../../toolkit';
import { IBgmBus } from '../sounds/interfaces';
import { AppUIType, IAppUI } from './interfaces';

export class AppUIJoin extends joinIn(IAppUI, AStateView) {}

/** Shows its node only in the hall or only at the table, depending on `m_type`. */
export class AppUIMark extends AStateMark {
  m_type = AppUIType.None;

  override isSupport(state: AppUIType): boolean {
    const isShown = state === this.m_type;
    const visits = objectMgr.Single(IPopEnent);
    const page = `game_stage_${state}`;
    objectMgr.Single(IBgmBus).PlayByType(state);
    if (isShown) visits.Start(page);
    else visits.End(page);
    return isShown;
  }
}

/** Moves the player's panel to the height of the balance display. */
export class RePosPlayerView extends Component {
  playerView!: SceneNode;
  moneyView!: SceneNode;
  offsetPos: Point = { x: 0, y: 0 };

  start(): void {
    const { playerView, moneyView, offsetPos } = this;
    playerView.worldPosition = { x: playerView.worldPosition.x, y: moneyView.worldPosition.y };
    const { x, y } = playerView.position;
    playerView.position = { x: x + offsetPos.x, y: y + offsetPos.y };
  }
}

/** Hides a node, but only after its components have started. */
export class HideNode extends Component {
  opNode!: SceneNode;

  start(): void {
    this.opNode.active = false;
    this.destroy();
  }
}
