import { version } from '../../release.json';
import { settings } from '../connection';
import { clock, device, app as engineApp, store } from '../engine';
import { type ReportData, SdkClientData } from './interfaces';

/** The behaviour of the simulated host. */
interface Script {
  /** If false, the initialisation of the host's services never ends. */
  ready: boolean;
  /** The device id from the anti-fraud service, or null if it never arrives. */
  id: string | null;
  /** The authorisation code from WeChat, or null if it never arrives. By default, each browser has its own. */
  code?: string | null;
  video: 'watched' | 'skipped' | 'failed';
  /** Seconds until the video covers the game. */
  loads: number;
  /** Duration of the video in seconds. */
  lasts: number;
}

interface Options {
  /** `hide` is called when a video or WeChat covers the game, and `show` when the player returns. */
  app?: { hide(): void; show(): void };
  script?: Partial<Script>;
}

const clientInfo: SdkClientData = {
  ...new SdkClientData(),
  device_id: 'dev-1',
  sm_id: 'sm-1',
  imei: 'imei-1',
  oaid: 'oaid-1',
  aid: 'aid-1',
  madr: 'mac-1',
  os_name: 'android',
  os_version: '10',
  phone_model: 'test',
  phone_brand: 'test',
  cpu_core_num: '8',
};
const adInfo = { cpm: '12.5', isApp: 'true', isClose: 'false', source: 't', unitId: 'u1' };

/** Simulates the Android application in a browser or a test. `new FakeHost()` connects it to the game. */
export class FakeHost {
  readonly calls: { method: string; args: unknown[] }[] = [];
  readonly events: ReportData[] = [];
  readonly script: Script;
  private readonly app: { hide(): void; show(): void };
  private readonly steps: { step: () => void; wait: number }[] = [];

  constructor({ app = engineApp, script }: Options = {}) {
    this.app = app;
    this.script = { ready: true, id: 'hs-1', video: 'watched', loads: 0, lasts: 0, ...script };
    globalThis.androidHost = this;
    device.os = 'android';
    device.native = true;
  }

  callStatic(classPath: string, method: string, signature: string, ...args: unknown[]): unknown {
    const [wanted, run] = this.methods[method] ?? [];
    if (classPath !== settings.hostClass || signature !== wanted?.replaceAll('T', settings.textType))
      throw new Error(`The host has no ${classPath}.${method}${signature}`);
    this.calls.push({ method, args });
    return run?.(...args.map(String));
  }

  /** Calls one of the game's functions for the host. */
  callBack(name: string, text: string | null = ''): void {
    // A host can pass null, even though the type of these functions does not allow it.
    globalThis.callAndroid?.[name]?.(text as string);
  }

  /** The methods that the game can call. In their signatures, T stands for the string type. */
  private readonly methods: Record<string, [signature: string, run?: (...args: string[]) => unknown]> = {
    initOtherSDK: ['()V', () => this.script.ready && this.report('initAntiDown')],
    showRewardVideoAd: ['(T)V', () => this.playVideo()],
    showInsertAd: ['()V'],
    preLoadImgAd: ['()V'],
    showImgAd: ['(I)V'],
    closeImgAd: ['()V'],
    preLoadBannerAd: ['(II)V'],
    showBannerAd: ['(IIIIII)V'],
    closeBannerAd: ['()V'],
    loadSplashAd: ['(II)V'],
    closeSplashAd: ['()V'],

    setUserInfo: ['(T)V'],
    getClientInfo: ['()T', () => JSON.stringify(clientInfo)],
    getScreenWidth: ['()I', () => 1080],
    getScreenHeight: ['()I', () => 1920],
    hasNotchInScreen: ['()Z', () => false],
    getStatusBarHeight: ['()I', () => 0],
    isNetworkAvailable: ['()I', () => 1],
    finishActivity: ['()V'],
    getChannelName: ['()T', () => 'other'],
    getVersionName: ['()T', () => version],
    getVersionCode: ['()I', () => 10204],
    ysdkLogin: ['()V'],
    showToast: ['(T)V', toast],
    requestTDId: ['()T', () => 'td-1'],
    wxLogin: ['()V', () => this.askWechat()],
    openKefu: ['(TTTT)V', (name, _avatar, _gender, id) => toast(`客服：${name} ${id}`)],
    requestHSDid: ['()V', () => this.script.id !== null && this.report('onHSDidCall', this.script.id)],
    getDate: ['()T', () => '2024-05-01'],
    getVideoCount: ['()I', () => 0],
    hideLoading: ['()V'],
    getDeviceStatus: ['()T', () => 'ok'],
    setVibrator: ['(T)V'],
    cancelVibrator: ['()V'],
    showForceToast: ['(T)V', toast],

    reportCoreData: ['(T)V', event => this.events.push(JSON.parse(event))],
    reportData: ['(T)V', event => this.events.push(JSON.parse(event))],
  };

  private playVideo(): void {
    const { video, loads, lasts } = this.script;
    if (video === 'failed') {
      this.report('onVideoError', '{}', loads);
      return;
    }
    this.later(() => this.leave(), loads);
    this.report('onVideoOpensuccess', '{"data":{}}');
    this.report('onGetAdInfo', JSON.stringify(adInfo), lasts);
    if (video === 'watched') this.report('onVideoFinish', '{"data":{}}');
    this.report('onVideoClose', JSON.stringify({ data: { isReward: video === 'watched' } }));
    this.later(() => this.comeBack());
  }

  /** Simulates the login with WeChat. The authorisation code arrives just before the game reappears. */
  private askWechat(): void {
    this.later(() => this.leave());
    this.later(() => {
      const { code = browserCode() } = this.script;
      if (code !== null) this.callBack('onGetWechatCode', code);
      this.comeBack();
    });
  }

  /** Covers the game, for example with a video. */
  leave(): void {
    this.app.hide();
    this.callBack('onAppPause');
  }

  comeBack(): void {
    this.app.show();
    this.callBack('onAppResume');
  }

  private report(name: string, text?: string, wait?: number): void {
    this.later(() => this.callBack(name, text), wait);
  }

  /** Runs `step` after all earlier ones, and after `callStatic` has returned. */
  later(step: () => void, wait = 0): void {
    this.steps.push({ step, wait });
    if (this.steps.length === 1) this.next();
  }

  private next(): void {
    const [first] = this.steps;
    if (!first) return;
    clock.after(0.02 + first.wait, () => {
      try {
        first.step();
      } finally {
        this.steps.shift();
        this.next();
      }
    });
  }
}

/**
 * The code with which this browser logs in. The game server recognises players by this code. If two browsers
 * had the same code, they would log each other out.
 */
function browserCode(): string {
  const key = 'fakeHostCode';
  const code = store.get(key) ?? `wx-${Math.random()}`;
  store.set(key, code);
  return code;
}

function toast(text: string): void {
  const shown = overlay(text, 'inset:auto 10% 7%;border-radius:8px;background:#000c;pointer-events:none');
  clock.after(2, () => shown?.remove());
}

/** Shows text on top of the game. Does nothing in tests without a page. */
function overlay(text: string, style: string): HTMLElement | undefined {
  if (typeof document === 'undefined') return undefined;
  const box = document.createElement('div');
  box.style.cssText = `position:fixed;z-index:99;padding:12px;text-align:center;color:#fff;${style}`;
  copyText(new DOMParser().parseFromString(text, 'text/html').body, box);
  document.body.append(box);
  return box;
}

/** Copies text with its line breaks and font colours, but without any other markup. */
function copyText(from: Node, into: HTMLElement): void {
  for (const part of from.childNodes) {
    if (part instanceof Text) into.append(part.data);
    if (!(part instanceof Element)) continue;
    const copy = document.createElement(part.localName === 'br' ? 'br' : 'span');
    if (part.localName === 'font') copy.style.color = part.getAttribute('color') ?? '';
    copyText(part, copy);
    into.append(copy);
  }
}
