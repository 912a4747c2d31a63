import type { Class } from '../engine';
import { getObjectTypeName, getTypeName } from './names';

// biome-ignore lint/suspicious/noExplicitAny: the class name used as the key determines the type of the value
type Instance = any;

/** Provides the singleton of each interface, and keeps lists of registered views and observers. */
export interface IObjectMgr {
  /** Creates a new instance of the bound implementation, and registers the instance under `type`. */
  New<T>(type: Class<T>): T;
  Single<T>(type: Class<T>): T;
  /** Returns the container's own list, not a copy: removing an item from the list unregisters the item. */
  GetNewedObjects<T>(type: Class<T>): T[];
  AddToNewed<T>(type: Class<T>, item: NoInfer<T>): void;
  /** Constructs the singleton immediately. Binding the same interface again replaces its singleton. */
  BindInterfaceImpl<T>(interfaceType: Class<T>, implType: new () => NoInfer<T>): void;
  /** Unregisters all items that `findFunc` accepts, as well as null and undefined entries. */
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
    const single = new implType(); // if the constructor throws, the old binding stays intact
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

/** Class decorator: binds the class to `interfaceType` as soon as the class is defined. */
export function AutoBind<T>(interfaceType: Class<T>) {
  return (implType: new () => NoInfer<T>): void => objectMgr.BindInterfaceImpl(interfaceType, implType);
}

export abstract class IObjectMgrEx {
  /** Finds an object registered under `interfaceType`. Its class must be `type` itself, not a subclass. */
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
