import { type Class, Component, type SceneNode } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { type IStateModel, type IStateView, IStateViewBus } from './interfaces';

/** Shows one of several prepared looks by its number; -1 hides them all. */
export abstract class AStateView extends Component implements IStateView {
  set state(_state: number) {
    throw new Error('Method not implemented.');
  }
}

/** The looks by position. */
export class StateView extends AStateView {
  states: SceneNode[] = [];

  set state(state: number) {
    this.states.forEach((node, i) => {
      node.active = i === state;
    });
  }
}

/** Tells whether its node shows in a state. Asked once per node and change. */
export abstract class AStateMark extends Component {
  isSupport(_state: number): boolean {
    throw new Error('not implement ');
  }
}

/** The looks by a mark on each node, so one look can serve several states. */
export class MarkableStateView extends StateView {
  set state(state: number) {
    for (const node of this.states) {
      node.active = node.get(AStateMark)?.isSupport(state) ?? false;
      this.processNode(node);
    }
  }

  /** For subclasses: a node has just been shown or hidden. */
  protected processNode(_node: SceneNode): void {}
}

export class StateViewGroup extends AStateView {
  views: AStateView[] = [];

  set state(state: number) {
    for (const view of this.views) view.state = state;
  }
}

export class ClearStateOnLoad extends Component {
  onLoad(): void {
    const view = this.node.get(StateView);
    if (view) view.state = -1;
  }
}

@AutoBind(IStateViewBus)
export class StateViewBus implements IStateViewBus {
  Process(model: IStateModel, view: IStateView): void {
    view.state = model.state;
  }

  SetState(type: Class<IStateView>, model: IStateModel): void {
    for (const view of objectMgr.GetNewedObjects(type)) this.Process(model, view);
  }
}
