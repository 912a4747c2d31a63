import { type Class, Component, type SceneNode } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { type IStateModel, type IStateView, IStateViewBus } from './interfaces';

/** Shows the nodes that belong to the current state and hides all others. */
export abstract class AStateView extends Component implements IStateView {
  set state(_state: number) {
    throw new Error('Method not implemented.');
  }
}

/** Has one node per state: `states[0]` is visible in state 0, `states[1]` in state 1, and so on. */
export class StateView extends AStateView {
  states: SceneNode[] = [];

  set state(state: number) {
    this.states.forEach((node, i) => {
      node.active = i === state;
    });
  }
}

/** Defines in which states its node is visible. */
export abstract class AStateMark extends Component {
  isSupport(_state: number): boolean {
    throw new Error('not implement ');
  }
}

/** A state view whose nodes can be visible in several states. Each node needs an `AStateMark`. */
export class MarkableStateView extends StateView {
  set state(state: number) {
    for (const node of this.states) {
      node.active = node.get(AStateMark)?.isSupport(state) ?? false;
      this.processNode(node);
    }
  }

  /** Hook for subclasses, called for each node after the state has changed. */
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
