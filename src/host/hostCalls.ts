import { settings } from '../connection';
import { device } from '../engine';

type HostValue = string | number | boolean;

declare global {
  /**
   * The interface to the Android application, which adds this object to its web view with
   * `addJavascriptInterface`. Java methods have fixed parameters, so the application must declare
   * `callStatic` once for each number of arguments. `callStatic` receives all arguments as strings, converts
   * them according to the signature, and returns a string. `callStatic` must only call methods of the
   * application's own helper class, because every page in the web view can access this object.
   * docs/android.md lists the methods and the callbacks.
   */
  var androidHost:
    | { callStatic(classPath: string, method: string, signature: string, ...args: HostValue[]): unknown }
    | undefined;
  /** The functions of the game that the host can call, by name. */
  var callAndroid: Record<string, (text: string) => void>;
}

device.native = globalThis.androidHost !== undefined;
// A browser on an Android phone counts as "other", because there is no host application.
if (device.os === 'android' && !device.native) device.os = 'other';

export class PlatHelper {
  /** True on desktop computers, where `device.os` is "browser". They have no host application. */
  static get isNotSupport(): boolean {
    return device.os === 'browser';
  }
}

export enum HostParamTypeEnum {
  NONE = 'none',
  INT = 'int',
  FLOAT = 'float',
  BOOLEAN = 'boolean',
  STRIING = 'String',
}

export class HostCallUtils {
  static getParmsReturnTypeString(parms: HostParamTypeEnum[], returnType: HostParamTypeEnum): string {
    const result = HostCallUtils.getParamsTypeString([returnType]) || 'V';
    return `(${HostCallUtils.getParamsTypeString(parms)})${result}`;
  }

  static getParamsTypeString(typeArr: HostParamTypeEnum[]): string {
    const codes = { none: '', int: 'I', float: 'F', boolean: 'Z', String: settings.textType };
    return typeArr.map(type => codes[type] ?? '').join('');
  }
}

function kindOf(value: HostValue): HostParamTypeEnum {
  if (typeof value === 'string') return HostParamTypeEnum.STRIING;
  return typeof value === 'number' ? HostParamTypeEnum.INT : HostParamTypeEnum.BOOLEAN;
}

/**
 * Returns `fallback` if the call fails. An installed application may lack methods that a newer version of the
 * game calls, and the services that it uses may throw exceptions.
 */
function callStatic(
  method: string,
  args: HostValue[],
  returnType: HostParamTypeEnum,
  fallback?: HostValue,
): unknown {
  const signature = HostCallUtils.getParmsReturnTypeString(args.map(kindOf), returnType);
  try {
    return globalThis.androidHost?.callStatic(settings.hostClass, method, signature, ...args);
  } catch (error) {
    console.error(`the host method "${method}" failed:`, error);
    return fallback;
  }
}

/** Calls a method of the host application. Does nothing if there is no host application. */
export function tell(method: string, ...args: HostValue[]): void {
  if (device.os === 'android') callStatic(method, args, HostParamTypeEnum.NONE);
}

/** Calls a method of the host application. Returns `fallback` if there is no host, or if the call fails. */
export function ask(method: string, fallback: string): string;
export function ask(method: string, fallback: number): number;
export function ask(method: string, fallback: boolean): boolean;
export function ask(method: string, fallback: HostValue): HostValue {
  if (device.os !== 'android') return fallback;
  const result = callStatic(method, [], kindOf(fallback), fallback);
  if (typeof fallback === 'number') return Number(result ?? fallback);
  return typeof fallback === 'string' ? String(result ?? '') : String(result) === 'true';
}

/** Parses a JSON object from the host. If the text is anything else, logs a warning and returns undefined. */
export function readRecord<T extends object>(source: string, text: string): Partial<T> | undefined {
  try {
    const record = JSON.parse(text);
    if (typeof record === 'object' && record !== null) return record;
  } catch {}
  console.warn(`the host did not send a JSON object in "${source}"`);
  return undefined;
}
