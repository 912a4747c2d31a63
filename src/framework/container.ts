import type { Class } from '../engine';
import { getObjectTypeName, getTypeName } from './names';

// biome-ignore lint/suspicious/noExplicitAny: the class under whose name it is kept tells what it is
type Kept = any;

/** Where a feature finds the implementation of an interface, and the views and observers of a type. */
export interface IObjectMgr {
  /** A further instance of the bound implementation, registered under `type`. */
  New<T>(type: Class<T>): T;
  Single<T>(type: Class<T>): T;
  /** The registered list itself: who takes something out of it unregisters it. */
  GetNewedObjects<T>(type: Class<T>): T[];
  AddToNewed<T>(type: Class<T>, item: NoInfer<T>): void;
  /** Constructs the new singleton at once; the old one is handed out no more. */
  BindInterfaceImpl<T>(interfaceType: Class<T>, implType: new () => NoInfer<T>): void;
  /** Unregisters what `findFunc` accepts, and absent entries. */
  ClearObjects(findFunc?: (item: unknown) => boolean): void;
}

export class ObjectMgr implements IObjectMgr {
  private readonly modleContainers = new Map<string, Kept[]>();
  private readonly modleSingles = new Map<string, Kept>();
  private readonly interfaceBinder = new Map<string, new () => Kept>();

  New<T>(type: Class<T>): T {
    const implType = this.interfaceBinder.get(getTypeName(type));
    if (!implType) throw notBound(type);
    const item: T = new implType();
    this.GetNewedObjects(type).push(item);
    return item;
  }

  Single<T>(type: Class<T>): T {
    const single: T | undefined = this.modleSingles.get(getTypeName(type));
    if (!single) throw notBound(type);
    return single;
  }

  GetNewedObjects<T>(type: Class<T>): T[] {
    const key = getTypeName(type);
    let list: T[] | undefined = this.modleContainers.get(key);
    if (!list) {
      list = [];
      this.modleContainers.set(key, list);
    }
    return list;
  }

  AddToNewed<T>(type: Class<T>, item: NoInfer<T>): void {
    this.GetNewedObjects(type).push(item);
  }

  BindInterfaceImpl<T>(interfaceType: Class<T>, implType: new () => NoInfer<T>): void {
    const key = getTypeName(interfaceType);
    const single = new implType(); // first: a constructor that throws leaves the old binding whole
    this.interfaceBinder.set(key, implType);
    this.modleSingles.set(key, single);
  }

  ClearObjects(findFunc?: (item: unknown) => boolean): void {
    for (const list of this.modleContainers.values()) {
      for (let i = list.length - 1; i >= 0; i--) {
        if (list[i] == null || findFunc?.(list[i])) list.splice(i, 1);
      }
    }
  }
}

function notBound(type: Class<unknown>): Error {
  return new Error(`given type ${getTypeName(type)} creator not found,plaease bind first`);
}

export const objectMgr: IObjectMgr = new ObjectMgr();

/** Makes the marked class the implementation of `interfaceType` as soon as its module loads. */
export function AutoBind<T>(interfaceType: Class<T>) {
  return (implType: new () => NoInfer<T>): void => objectMgr.BindInterfaceImpl(interfaceType, implType);
}

export abstract class IObjectMgrEx {
  /** The first object registered under `interfaceType` that is a `type` itself, not of a derived class. */
  abstract FindByType<I extends object, T extends I>(interfaceType: Class<I>, type: Class<T>): T | undefined;
}

@AutoBind(IObjectMgrEx)
export class ObjectMgrEx implements IObjectMgrEx {
  FindByType<I extends object, T extends I>(interfaceType: Class<I>, type: Class<T>): T | undefined {
    return objectMgr
      .GetNewedObjects(interfaceType)
      .find((item): item is T => getObjectTypeName(item) === getTypeName(type));
  }
}
