import type { Class } from '../engine';
import { AutoBind, objectMgr } from './container';
import type { IModel, IProcesser1, IViewModel } from './roles';

type ViewBusOf<M, V> = Class<IProcesser1<NoInfer<M>, NoInfer<V>>>;
type FilterOf<M, V> = Class<IFilter<NoInfer<M>, NoInfer<V>>>;

/** Shows models in the views of a scene. */
export abstract class IForeacher {
  /** Shows the model in every view. */
  abstract ModelForeachView<M, V>(viewType: Class<V>, viewBusType: ViewBusOf<M, V>, model: M): void;
  /** Shows the model in the first view that the filter accepts. */
  abstract Model<M, V>(
    viewType: Class<V>,
    filterType: FilterOf<M, V>,
    viewBusType: ViewBusOf<M, V>,
    model: M,
  ): void;
  /** For each model, finds the first view that the filter accepts, and shows the model there. */
  abstract ForeachModel<M, V>(
    viewType: Class<V>,
    filterType: FilterOf<M, V>,
    viewBusType: ViewBusOf<M, V>,
    models: readonly M[],
  ): void;
}

/** Decides whether a model belongs to a view. */
export abstract class IFilter<M = IModel, V = IViewModel> {
  abstract Test(model: M, view: V): boolean;
}

export abstract class IId {
  id?: number;
}

/** Accepts a view if the view and the model have the same id. An undefined id never matches. */
export abstract class IIdFilter extends IFilter<IId, IId> {}

@AutoBind(IForeacher)
export class Foreacter implements IForeacher {
  ModelForeachView<M, V>(viewType: Class<V>, viewBusType: ViewBusOf<M, V>, model: M): void {
    const viewBus = objectMgr.Single(viewBusType);
    for (const view of objectMgr.GetNewedObjects(viewType)) viewBus.Process(model, view);
  }

  Model<M, V>(viewType: Class<V>, filterType: FilterOf<M, V>, viewBusType: ViewBusOf<M, V>, model: M): void {
    const viewBus = objectMgr.Single(viewBusType);
    const filter = objectMgr.Single(filterType);
    const view = objectMgr.GetNewedObjects(viewType).find(v => filter.Test(model, v));
    if (view) viewBus.Process(model, view);
  }

  ForeachModel<M, V>(
    viewType: Class<V>,
    filterType: FilterOf<M, V>,
    viewBusType: ViewBusOf<M, V>,
    models: readonly M[],
  ): void {
    for (const model of models) this.Model(viewType, filterType, viewBusType, model);
  }
}

@AutoBind(IIdFilter)
export class IdFilter implements IIdFilter {
  Test(model: IId, view: IId): boolean {
    return model.id !== undefined && model.id === view.id;
  }
}
