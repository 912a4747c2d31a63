/*
 * Tests the container's bindings and the fan-out of models to views. Both tests work on the global
 * `objectMgr` and on the same interface, `IScoreViewBus`, so bindings and registered views outlive
 * a test. The first test must run while that interface is still unbound; the second then replaces
 * the binding with its own.
 */
import { expect, test } from 'vitest';
import { Component, SceneNode } from '../engine';
import { AutoBind, IForeacher, IId, IIdFilter, IModel, IObjectMgrEx, IProcesser1, objectMgr } from '.';

abstract class IScore extends IModel {
  id?: number;
  score!: number;
}
abstract class IScoreView extends IId {
  abstract text: string;
}
abstract class IScoreViewBus extends IProcesser1<IScore, IScoreView> {}

class ScoreView extends Component implements IScoreView {
  id?: number;
  text = '';
}

const view = (id?: number) => Object.assign(new SceneNode().add(ScoreView), { id });

test('a new implementation of an interface replaces the previous one', () => {
  const constructed: string[] = [];
  class Plain implements IScoreViewBus {
    constructor() {
      // `new.target` is the class being constructed, so building a `Broken` records 'Broken'
      // although this line belongs to `Plain`.
      constructed.push(new.target.name);
    }
    Process(model: IScore, to: IScoreView): void {
      to.text = `${model.score}`;
    }
  }
  class Broken extends Plain {
    constructor() {
      super();
      throw new Error('broken');
    }
  }

  const unbound = 'given type IScoreViewBus creator not found,plaease bind first';
  expect(() => objectMgr.Single(IScoreViewBus)).toThrow(unbound);
  expect(() => objectMgr.New(IScoreViewBus)).toThrow(unbound);

  AutoBind(IScoreViewBus)(Plain);
  const first = objectMgr.Single(IScoreViewBus);
  expect(constructed).toEqual(['Plain']);
  expect(objectMgr.Single(IScoreViewBus)).toBe(first);

  expect(() => objectMgr.BindInterfaceImpl(IScoreViewBus, Broken)).toThrow('broken');
  expect(objectMgr.Single(IScoreViewBus)).toBe(first);

  objectMgr.BindInterfaceImpl(IScoreViewBus, Plain);
  expect(objectMgr.Single(IScoreViewBus)).not.toBe(first);
  // The singleton is kept apart from the list of registered objects; only `New` and `AddToNewed`
  // add to that list.
  expect(objectMgr.GetNewedObjects(IScoreViewBus)).toEqual([]);
  const further = objectMgr.New(IScoreViewBus);
  expect(objectMgr.GetNewedObjects(IScoreViewBus)).toEqual([further]);
});

test('if several views have the same id as a model, only the first view shows the model', () => {
  class ScoreViewBus implements IScoreViewBus {
    Process(model: IScore, to: IScoreView): void {
      to.text += `${model.score} `;
    }
  }
  class FinalScoreView extends ScoreView {}
  const foreacher = objectMgr.Single(IForeacher);
  objectMgr.BindInterfaceImpl(IScoreViewBus, ScoreViewBus);
  const last = Object.assign(new SceneNode().add(FinalScoreView), { id: 1 });
  const views = [view(0), view(1), last, view()];
  for (const each of views) objectMgr.AddToNewed(IScoreView, each);

  foreacher.ModelForeachView(IScoreView, IScoreViewBus, { score: 7 });
  // The last view has no id either, but two undefined ids do not match, so score 8 appears
  // nowhere.
  foreacher.Model(IScoreView, IIdFilter, IScoreViewBus, { id: undefined, score: 8 });
  foreacher.ForeachModel(IScoreView, IIdFilter, IScoreViewBus, [
    { id: 1, score: 1 },
    { id: 2, score: 2 },
    { id: 0, score: 3 },
  ]);
  // Each view got 7. Model 1 stops at the second view, so the third, which also has id 1, keeps '7
  // '; model 2 finds no view; model 0 adds 3 to the first.
  expect(views.map(each => each.text)).toEqual(['7 3 ', '7 1 ', '7 ', '7 ']);

  const { FindByType } = objectMgr.Single(IObjectMgrEx);
  expect(FindByType(IScoreView, FinalScoreView)).toBe(last);
  expect(FindByType(IScoreView, ScoreView)).toBe(views[0]);
  expect(FindByType(IScoreView, class extends ScoreView {})).toBeUndefined();
});
