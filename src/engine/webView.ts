import { clock, type Timer } from './clock';
import { Control } from './controls';
import { addElement, layer, placeOver } from './domLayer';
import { targetsAt } from './touch';

/** Shows a web page on top of the canvas. The page is hidden while another node covers its centre. */
export class WebView extends Control {
  /** The page posts this message to trigger `onCall`. */
  callMessage = '';
  /** Seconds that the server may take to respond before `onError` is called. */
  timeout!: number;
  onLoading?: () => void;
  onError?: () => void;
  onCall?: () => void;

  private _url = '';
  private opened = false;
  /** The frame around `page`. It blocks redirects to unknown origins. */
  private frame?: HTMLIFrameElement;
  private page?: HTMLIFrameElement;
  private timer?: Timer;
  /** Events wait for the next `update`, because other components do not set their callbacks until `start`. */
  private events: ('onLoading' | 'onError' | 'onCall')[] = [];

  get url(): string {
    return this._url;
  }

  /** Loads the page, even if the URL has not changed. Nothing is loaded before the view is first shown. */
  set url(url: string) {
    this._url = url;
    if (this.opened && this.alive) this.load();
  }

  onEnable(): void {
    if (this.opened) return;
    this.opened = true;
    if (this._url) this.load();
  }

  update(): void {
    for (const event of this.events.splice(0)) this[event]?.();
    if (!this.frame) return;
    placeOver(this.frame, this.node);
    this.frame.style.visibility = this.covered() ? 'hidden' : 'visible';
  }

  /** Hides the page without closing it, so that the page keeps its state until the view is shown again. */
  onDisable(): void {
    if (this.frame) this.frame.style.visibility = 'hidden';
  }

  onDestroy(): void {
    this.close();
  }

  private load(): void {
    if (!layer.element) return;
    this.events.push('onLoading');
    const url = webAddress(this._url, location.href);
    if (url) {
      this.open(url, url.origin === location.origin ? [] : [url.origin]);
    } else {
      this.close();
      console.error(`Not a web address: ${this._url}`);
      this.events.push('onError');
    }
  }

  /**
   * Opens a page. Pages from `origins` can use their own storage, and redirects to other origins are blocked.
   * If `origins` is empty, pages have no storage, and no redirect is blocked.
   *
   * `origins` must never contain the game's origin. Otherwise, a page from that origin could access the game.
   */
  private open(url: URL, origins: readonly string[]): void {
    this.close();
    const frame = addElement('iframe')!;
    const outer = frame.contentDocument!;
    const page = outer.createElement('iframe');
    frame.style.background = '#fff';
    page.style.cssText = 'position: absolute; top: 0; left: 0; width: 100%; height: 100%; border: 0';
    const hasStorage = origins.length > 0;
    const rights = `allow-scripts allow-forms allow-popups${hasStorage ? ' allow-same-origin' : ''}`;
    page.setAttribute('sandbox', rights);
    if (hasStorage)
      blockOthers(outer, origins, blocked => {
        if (!blocked) this.open(url, []);
        else if ([location.origin, ...origins].includes(blocked.origin)) this.open(blocked, []);
        // The full address of the blocked page is unknown, so start again with its origin allowed.
        else this.open(url, [...origins, blocked.origin]);
      });
    page.src = url.href;
    outer.body.append(page);
    this.frame = frame;
    this.page = page;
    // Pages send their messages to `top` or to `parent`.
    for (const target of [window, outer.defaultView!]) target.addEventListener('message', this.onMessage);
    this.awaitPage(page, url);
  }

  private awaitPage(page: HTMLIFrameElement, url: URL): void {
    const fail = () => {
      if (this.page === page) this.events.push('onError');
    };
    const timer = clock.limit(this.timeout, fail);
    this.timer = timer;
    // The iframe fires `load` even for an error page, and does not fire it while an image of the page is missing.
    // `fetch` fails if the server cannot be reached.
    fetch(url, { mode: 'no-cors' }).then(() => timer.stop(), fail);
  }

  private close(): void {
    if (!this.frame) return;
    this.timer?.stop();
    removeEventListener('message', this.onMessage);
    this.frame.remove();
    this.frame = undefined;
    this.page = undefined;
  }

  private readonly onMessage = ({ source, data }: MessageEvent): void => {
    if (source === this.page?.contentWindow && data === this.callMessage) this.events.push('onCall');
  };

  /** Whether another node covers the centre of the page. */
  private covered(): boolean {
    const { width, height, anchor } = this.node;
    const centre = this.node.toWorld({ x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
    return targetsAt(centre)[0] !== this.node;
  }
}

/** Parses an address. Returns undefined if it is malformed or does not start with http or https. */
function webAddress(address: string, base?: string): URL | undefined {
  try {
    const url = new URL(address, base);
    return /^https?:$/.test(url.protocol) ? url : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Lets the frames of a document load only pages from `origins`. `onBlocked` receives the address of a blocked
 * page, or undefined if the address would open another app, such as a messenger.
 */
function blockOthers(outer: Document, origins: readonly string[], onBlocked: (url?: URL) => void): void {
  const policy = outer.createElement('meta');
  policy.httpEquiv = 'Content-Security-Policy';
  policy.content = `frame-src ${origins.join(' ')} data: blob: mailto: tel:`;
  outer.head.append(policy);
  outer.addEventListener('securitypolicyviolation', ({ blockedURI }) => onBlocked(webAddress(blockedURI)));
}
