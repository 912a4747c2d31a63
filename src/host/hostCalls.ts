import { settings } from '../connection';
import { device } from '../engine';

type HostValue = string | number | boolean;

declare global {
  /**
   * The way to the Android application, which puts this object into its web view (`addJavascriptInterface`).
   * Methods there have fixed types: the application writes `callStatic` once for each number of arguments,
   * takes and gives texts and converts them by the signature. It serves its own helper class alone, because
   * every page in the web view can see the object. It reports back through `callAndroid`.
   */
  var androidHost:
    | { callStatic(classPath: string, method: string, signature: string, ...args: HostValue[]): unknown }
    | undefined;
  /** What the host calls by name, some with a text. */
  var callAndroid: Record<string, (text: string) => void>;
}

// The browser of an Android phone is one like any other.
device.native = globalThis.androidHost !== undefined;
if (device.os === 'android' && !device.native) device.os = 'other';

/** Where there is no host and never will be. */
export class PlatHelper {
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
    const signs = { none: '', int: 'I', float: 'F', boolean: 'Z', String: settings.textType };
    return typeArr.map(type => signs[type] ?? '').join('');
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

/** Has the host do something. Off Android nothing happens. */
export function tell(method: string, ...args: HostValue[]): void {
  if (device.os === 'android') callStatic(method, args, HostParamTypeEnum.NONE);
}

/** Asks the host. Off Android the answer is `otherwise`, which also gives the type of the answer. */
export function ask(method: string, otherwise: string): string;
export function ask(method: string, otherwise: number): number;
export function ask(method: string, otherwise: boolean): boolean;
export function ask(method: string, otherwise: HostValue): HostValue {
  if (device.os !== 'android') return otherwise;
  const answer = callStatic(method, [], kindOf(otherwise));
  if (typeof otherwise === 'number') return Number(answer);
  return typeof otherwise === 'string' ? String(answer ?? '') : String(answer) === 'true';
}

/** Reads a JSON object from the host; anything else is dropped with a warning. */
export function readRecord<T extends object>(from: string, text: string): Partial<T> | undefined {
  try {
    const read = JSON.parse(text);
    if (typeof read === 'object' && read !== null) return read;
  } catch {}
  console.warn(`"${from}" of the host gave no JSON object`);
  return undefined;
}
