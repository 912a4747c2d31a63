import { type Class, Component, type SceneNode } from '../engine';
import { IModel, IViewModel } from './roles';

export interface IClearable {
  Clear(): void;
}

/** A model that is a list. */
export abstract class ICollection<T> extends IModel {
  abstract array: T[];
}

/** A view that is a list of item views. */
export abstract class ICollectionView<T> extends IViewModel {
  abstract readonly array: readonly T[];
  abstract readonly Length: number;
  abstract Get(id: number): T | undefined;
}

/** A view that creates its own item views with `New`, and inserts them into the scene with `Add`. */
export interface INewable<T> {
  New(): T;
  Add(item: T): void;
}

export interface IRemoveable<T> {
  Remove(item: T): void;
}

export class Pair<TKey, TValue> {
  constructor(
    readonly key: TKey,
    readonly value: TValue,
  ) {}
}

/** Calls a method only if the object has it. */
export class TypeHelper {
  static TryFunc(instance: object, func: string): void {
    const operation: unknown = Reflect.get(instance, func);
    if (typeof operation === 'function') operation.call(instance);
  }

  static TryClear(instance: object): void {
    TypeHelper.TryFunc(instance, 'Clear');
  }

  static TryPleyEnd(instance: object): void {
    TypeHelper.TryFunc(instance, 'PlayEnd');
  }
}

export abstract class CollectionView<T> extends Component implements ICollectionView<T> {
  abstract readonly array: readonly T[];

  get Length(): number {
    return this.array.length;
  }

  Get(id: number): T | undefined {
    return this.array[id];
  }
}

/** Lists the active item views in the subtree of `parentNode`. The list is cached until `Clear` is called. */
export abstract class FromChildCollectionView<T> extends CollectionView<T> implements IClearable {
  parentNode!: SceneNode;
  private _array?: T[];

  protected abstract getItemViewType(): Class<T & Component>;

  get array(): readonly T[] {
    this._array ??= this.parentNode.getAllBelow(this.getItemViewType()).filter(item => item.node.active);
    return this._array;
  }

  Clear(): void {
    this._array = undefined;
  }
}
