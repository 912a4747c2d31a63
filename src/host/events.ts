import { log } from '../engine';
import type { RewardVideoCloseIndo } from './interfaces';

export enum SdkVideoMessage {
  ON_INIT_ANTI_DOWN = 'onInitAntiDown',
  ON_VIDEO_OPEN_SURCCESS = 'onVideoOpensuccess',
  ON_VIDEO_FINISH = 'onVideoFinish',
  ON_VIDEO_CLOSE = 'onVideoClose',
  ON_GET_AD_INFO = 'onGetAdInfo',
  ON_VIDEO_ERROR = 'onVideoError',
}

export enum SdkLoginMessage {
  ON_GET_WECHAT_CODE = 'onGetWechatCode',
  ON_HS_DID_CALL = 'onHSDidCall',
}

/** The names of the events that the host triggers. */
export class EventMessage {
  static readonly sdkVideoMessage = SdkVideoMessage;
  static readonly sdkLoginMessage = SdkLoginMessage;
}

/** The data types of the events whose data is not a string. */
interface EventData {
  [SdkVideoMessage.ON_INIT_ANTI_DOWN]: undefined;
  [SdkVideoMessage.ON_VIDEO_CLOSE]: RewardVideoCloseIndo;
}
type DataOf<Name> = Name extends keyof EventData
  ? EventData[Name]
  : Name extends SdkVideoMessage | SdkLoginMessage
    ? string
    : unknown;

export type EventManagerCallFunc<Name extends string = string> = (eventData: DataOf<Name>) => void;

interface CallBackTarget {
  callBack(eventData: unknown): void;
  target?: object;
}

/** The global event bus. A listener consists of a callback and its `this` object, the target. */
export class EventManager {
  private static instance?: EventManager;
  private readonly _eventListeners = new Map<string, CallBackTarget[]>();

  private constructor() {}

  static getInstance(): EventManager {
    EventManager.instance ??= new EventManager();
    return EventManager.instance;
  }

  /** Removes the global bus. The next call to `getInstance` creates a new one. */
  static destroy(): void {
    EventManager.instance = undefined;
  }

  /** Adds a listener if it is not registered yet. Returns false if the name or the callback is missing. */
  addEventListener<N extends string>(
    eventName: N,
    callBack: EventManagerCallFunc<N> | undefined,
    target?: object,
  ): boolean {
    if (!isComplete('addEventListener', eventName, callBack)) return false;
    const listeners = this._eventListeners.get(eventName);
    if (!listeners) this._eventListeners.set(eventName, [{ callBack, target }]);
    else if (getEventListenersIndex(listeners, callBack, target) < 0) listeners.push({ callBack, target });
    return true;
  }

  /** Removes all listeners of the event and adds a new one. */
  setEventListener<N extends string>(
    eventName: N,
    callBack: EventManagerCallFunc<N> | undefined,
    target?: object,
  ): boolean {
    if (!isComplete('setEventListener', eventName, callBack)) return false;
    this._eventListeners.set(eventName, [{ callBack, target }]);
    return true;
  }

  removeEventListener<N extends string>(
    eventName: N,
    callBack: EventManagerCallFunc<N>,
    target?: object,
  ): void {
    const listeners = this._eventListeners.get(eventName) ?? [];
    const at = getEventListenersIndex(listeners, callBack, target);
    if (at >= 0) listeners.splice(at, 1);
  }

  dispatchEvent<N extends string>(
    eventName: N,
    ...eventData: DataOf<N> extends undefined ? [] : [DataOf<N>]
  ): void {
    // Iterates over a copy, so that callbacks can add and remove listeners.
    for (const { callBack, target } of [...(this._eventListeners.get(eventName) ?? [])])
      callBack.call(target, eventData[0]);
  }
}

export const EventMgr = EventManager.getInstance();

function isComplete<T>(operation: string, eventName: string, callBack: T | undefined): callBack is T {
  if (!eventName) console.warn('eventName is empty', eventName);
  else if (!callBack) log(`${operation} callBack is nil`);
  return !!eventName && !!callBack;
}

/** Returns the index of a listener, or -1. Without a target, any listener with this callback matches. */
function getEventListenersIndex(
  listeners: readonly CallBackTarget[],
  callBack: EventManagerCallFunc<never>,
  target?: object,
): number {
  return listeners.findIndex(
    listener => listener.callBack === callBack && (!target || listener.target === target),
  );
}
