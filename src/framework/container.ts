import type { Class } from '../engine';
import { getObjectTypeName, getTypeName } from './names';

// biome-ignore lint/suspicious/noExplicitAny: the maps are keyed by class name, which determines the type
type Instance = any;

/** Provides the implementation of each interface, and keeps lists of views and observers by type. */
export interface IObjectMgr {
  /** Creates another instance of the bound implementation and registers it under `type`. */
  New<T>(type: Class<T>): T;
  Single<T>(type: Class<T>): T;
  /** Returns the live list, not a copy: removing an item from it unregisters the item. */
  GetNewedObjects<T>(type: Class<T>): T[];
  AddToNewed<T>(type: Class<T>, item: NoInfer<T>): void;
  /** Constructs the singleton immediately; it replaces the one of an earlier binding. */
  BindInterfaceImpl<T>(interfaceType: Class<T>, implType: new () => NoInfer<T>): void;
  /** Unregisters all items that `findFunc` accepts, and null or undefined entries. */
  ClearObjects(findFunc?: (item: unknown) => boolean): void;
}

export class ObjectMgr implements IObjectMgr {
  private readonly modleContainers = new Map<string, Instance[]>();
  private readonly modleSingles = new Map<string, Instance>();
  private readonly interfaceBinder = new Map<string, new () => Instance>();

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
    const single = new implType(); // first, so that a throwing constructor leaves the old binding intact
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

/** Class decorator: binds the class to `interfaceType` when its file loads. */
export function AutoBind<T>(interfaceType: Class<T>) {
  return (implType: new () => NoInfer<T>): void => objectMgr.BindInterfaceImpl(interfaceType, implType);
}

export abstract class IObjectMgrEx {
  /** Finds the first object registered under `interfaceType` whose class is `type` itself, not a subclass. */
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
