import { settings } from '../connection';
import { device } from '../engine';

type HostValue = string | number | boolean;

declare global {
  /**
   * The interface to the Android application, which adds this object to its web view with
   * `addJavascriptInterface`. Java methods have fixed parameters, so the application must declare
   * `callStatic` once for each number of arguments. It receives and returns strings, and converts them
   * according to the signature. It must only call methods of its own helper class, because every page in the
   * web view can access the object. It calls back through `callAndroid`.
   */
  var androidHost:
    | { callStatic(classPath: string, method: string, signature: string, ...args: HostValue[]): unknown }
    | undefined;
  /** Callbacks that the host calls by name, some of them with a string. */
  var callAndroid: Record<string, (text: string) => void>;
}

// Without the host application, an Android phone counts as an ordinary browser.
device.native = globalThis.androidHost !== undefined;
if (device.os === 'android' && !device.native) device.os = 'other';

export class PlatHelper {
  /** True on platforms that never have a host application. */
  static get isNotSupport(): boolean {
    return device.os === 'browser' || device.os === 'macos';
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

function callStatic(method: string, args: HostValue[], returnType: HostParamTypeEnum): unknown {
  if (!globalThis.androidHost) throw new Error(`No Android host to call "${method}"`);
  const signature = HostCallUtils.getParmsReturnTypeString(args.map(kindOf), returnType);
  return globalThis.androidHost.callStatic(settings.hostClass, method, signature, ...args);
}

/** Calls a method of the host. Does nothing outside Android. */
export function tell(method: string, ...args: HostValue[]): void {
  if (device.os === 'android') callStatic(method, args, HostParamTypeEnum.NONE);
}

/** Calls a method of the host that returns a value. Outside Android the result is `fallback`. */
export function ask(method: string, fallback: string): string;
export function ask(method: string, fallback: number): number;
export function ask(method: string, fallback: boolean): boolean;
export function ask(method: string, fallback: HostValue): HostValue {
  if (device.os !== 'android') return fallback;
  const result = callStatic(method, [], kindOf(fallback));
  if (typeof fallback === 'number') return Number(result);
  return typeof fallback === 'string' ? String(result ?? '') : String(result) === 'true';
}

/** Parses a JSON object from the host. Logs a warning and returns undefined if it is anything else. */
export function readRecord<T extends object>(source: string, text: string): Partial<T> | undefined {
  try {
    const record = JSON.parse(text);
    if (typeof record === 'object' && record !== null) return record;
  } catch {}
  console.warn(`"${source}" of the host did not provide a JSON object`);
  return undefined;
}
