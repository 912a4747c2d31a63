import { clock, type Timer } from './clock';
import { Control } from './controls';
import { addElement, layer, placeOver } from './domLayer';
import { targetsAt } from './touch';

/** A web page over the node. As it is above the canvas, it is hidden while another node covers its centre. */
export class WebView extends Control {
  /** The page posts this message to trigger `onCall`. */
  callMessage = '';
  /** Seconds until a page that has not loaded counts as failed. */
  timeout!: number;
  onLoading?: () => void;
  onError?: () => void;
  onCall?: () => void;

  private _url = '';
  private opened = false;
  /** Holds the page. */
  private frame?: HTMLIFrameElement;
  private page?: HTMLIFrameElement;
  private timer?: Timer;
  /** Reported in `update`, because other components set the handlers only in their `start`. */
  private events: ('onLoading' | 'onError' | 'onCall')[] = [];

  get url(): string {
    return this._url;
  }

  /** Loads the page, even if the URL is the same. Loading begins when the view is first shown. */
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

  /** Only hides the page, which keeps its state until the view is opened again. */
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
   * Opens a page with its own storage if it comes from one of the `origins`, and without any if there are none.
   * A page with storage on the game's own origin could reach into the game. As every page can lead to another
   * one, it lies in an outer frame, whose policy makes the browser refuse all other origins. A refused page of
   * the game's origin is then opened without storage; another origin is added before the page is opened again.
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
      refuseOthers(outer, origins, refused => {
        if (!refused) this.open(url, []);
        else if ([location.origin, ...origins].includes(refused.origin)) this.open(refused, []);
        // The browser reveals only the origin here, so the page itself has to lead there again.
        else this.open(url, [...origins, refused.origin]);
      });
    page.src = url.href;
    outer.body.append(page);
    this.frame = frame;
    this.page = page;
    for (const target of [window, outer.defaultView!]) target.addEventListener('message', this.onMessage);
    this.awaitPage(page, url);
  }

  private awaitPage(page: HTMLIFrameElement, url: URL): void {
    const fail = () => {
      if (this.page === page) this.events.push('onError');
    };
    this.timer = clock.after(this.timeout, fail);
    page.onload = () => this.timer?.stop();
    // An iframe reports error pages as loaded too; only a request reveals that the server cannot be reached.
    fetch(url, { mode: 'no-cors' }).catch(fail);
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

  /** Whether another node covers the centre. */
  private covered(): boolean {
    const { width, height, anchor } = this.node;
    const centre = this.node.toWorld({ x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
    return targetsAt(centre)[0] !== this.node;
  }
}

/** Parses an address; undefined if it is malformed or not one of the web. */
function webAddress(address: string, base?: string): URL | undefined {
  try {
    const url = new URL(address, base);
    return /^https?:$/.test(url.protocol) ? url : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Makes the browser refuse pages of other origins in the frames of a document. `onRefused` gets the address, or
 * nothing if it belongs to a program such as a messenger.
 */
function refuseOthers(outer: Document, origins: readonly string[], onRefused: (url?: URL) => void): void {
  const policy = outer.createElement('meta');
  policy.httpEquiv = 'Content-Security-Policy';
  policy.content = `frame-src ${origins.join(' ')} data: blob: mailto: tel:`;
  outer.head.append(policy);
  outer.addEventListener('securitypolicyviolation', ({ blockedURI }) => onRefused(webAddress(blockedURI)));
}
