// Unused: records the latest console output for diagnosis.

import { device, stage, store } from '../../engine';

export enum LOG_LEVEL {
  LOG_DEBUG,
  LOG_WARN,
  LOG_ERROR,
}

export interface LogInfo {
  logLevel: LOG_LEVEL;
  log: string;
}

/** The original console methods. */
const writers = {
  [LOG_LEVEL.LOG_DEBUG]: console.log,
  [LOG_LEVEL.LOG_WARN]: console.warn,
  [LOG_LEVEL.LOG_ERROR]: console.error,
};
const tags = {
  [LOG_LEVEL.LOG_DEBUG]: '[DEBUG]:',
  [LOG_LEVEL.LOG_WARN]: '[WARN]:',
  [LOG_LEVEL.LOG_ERROR]: '[ERROR]:',
};

export class LogcatManager {
  private static one?: LogcatManager;

  static get instance(): LogcatManager {
    LogcatManager.one ??= new LogcatManager();
    return LogcatManager.one;
  }

  readonly logName = 'log.txt';
  readonly MAX_LOG_LENGTH = 2000;
  /** The URL that `uploadLog` sends the log files to. */
  uploadUrl = '';
  private readonly m_logInfos: LogInfo[] = [];
  private logCallback?: () => void;
  /** Errors that have already been logged. */
  private readonly errRecordLog = new Set<string>();

  get logInfos(): readonly LogInfo[] {
    return this.m_logInfos;
  }

  init(): void {
    const writer =
      (level: LOG_LEVEL) =>
      (first: unknown, ...more: unknown[]) =>
        this.print(level, String(first) + more.map(getPrint).join(''));
    console.log = console.debug = console.info = writer(LOG_LEVEL.LOG_DEBUG);
    console.warn = writer(LOG_LEVEL.LOG_WARN);
    console.error = writer(LOG_LEVEL.LOG_ERROR);
    if (device.native) {
      store.remove(`${this.logName}_bak`);
      stage.onError = error => this.scriptError(error);
    }
    this.showLogcat(store.get('showLogcat') !== null);
  }

  /** Placeholder for a log panel, which does not exist yet. */
  showLogcat(_on = true): void {}

  /** `callback` runs after every new line, so it must not write to the console itself. */
  registerLogCallback(callback: () => void): void {
    this.logCallback = callback;
  }

  uploadLog(): void {
    if (!device.native || !this.uploadUrl) return;
    const file = (name: string) => store.get(name) ?? '';
    const log = `${file(`${this.logName}_bak`)}${'\r\n'.repeat(4)}${file(this.logName)}`;
    fetch(this.uploadUrl, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: this.objStringFy({ log }),
      signal: AbortSignal.timeout(30_000),
    }).catch(() => {}); // a failed upload is not worth reporting
  }

  /** Returns a copy of the object with sorted keys. */
  objKeySort(object: Record<string, unknown>): Record<string, unknown> {
    return Object.fromEntries(Object.entries(object).sort(([a], [b]) => (a < b ? -1 : 1)));
  }

  objStringFy(object: Record<string, unknown>): string {
    return Object.keys(object).length > 0 ? JSON.stringify(this.objKeySort(object)) : '';
  }

  formatDateYMD(time: number, format = 'yyyy-MM-dd'): string {
    return formatData(new Date(time), format);
  }

  private print(level: LOG_LEVEL, text: string): void {
    const now = new Date();
    writers[level](`${formatData(now, 'MM-dd hh:mm:ss S')}${tags[level]}${text}`);
    if (this.m_logInfos.length >= this.MAX_LOG_LENGTH) this.m_logInfos.shift();
    this.m_logInfos.push({ logLevel: level, log: `${formatData(now, 'hh:mm:ss')} ${text}` });
    this.logCallback?.();
  }

  private scriptError(error: unknown): void {
    const stack = error instanceof Error ? error.stack : undefined;
    if (!stack) return;
    const lines = stack.split('\n');
    const [message = ''] = lines;
    if (this.errRecordLog.has(message)) return;
    this.errRecordLog.add(message);
    const lineNumber = /:(\d+):\d+\)?$/m.exec(stack)?.[1] ?? '';
    for (const line of [lineNumber, ...lines]) this.print(LOG_LEVEL.LOG_ERROR, line);
  }
}

/** Formats one argument of a console call. */
function getPrint(value: unknown): string {
  switch (typeof value) {
    case 'string':
      return value;
    case 'boolean':
    case 'number':
      return String(value);
    case 'function':
      return 'function';
    case 'object':
      try {
        return JSON.stringify(value);
      } catch {
        return 'object'; // a circular reference
      }
    default:
      return 'undefined';
  }
}

/**
 * Formats a date, for example as "yyyy-MM-dd hh:mm:ss". Also supports q (quarter) and S (milliseconds). Only
 * the first occurrence of each placeholder is replaced.
 */
function formatData(date: Date, format: string): string {
  const parts = {
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    q: Math.floor(date.getMonth() / 3) + 1,
  };
  let text = format.replace(/y{1,4}/, run => String(date.getFullYear()).slice(-run.length));
  for (const [key, value] of Object.entries(parts)) {
    text = text.replace(new RegExp(`${key}+`), run => String(value).padStart(run.length > 1 ? 2 : 1, '0'));
  }
  return text.replace('S', String(date.getMilliseconds()));
}
