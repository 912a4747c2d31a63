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
  private iframe?: HTMLIFrameElement;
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
    if (!this.iframe) return;
    placeOver(this.iframe, this.node);
    this.iframe.style.visibility = this.covered() ? 'hidden' : 'visible';
  }

  /** Only hides the page, which keeps its state until the view is opened again. */
  onDisable(): void {
    if (this.iframe) this.iframe.style.visibility = 'hidden';
  }

  onDestroy(): void {
    this.close();
  }

  private load(): void {
    if (!layer.element) return;
    this.close();
    this.events.push('onLoading');
    const url = new URL(this._url, location.href);
    if (!/^https?:$/.test(url.protocol)) {
      console.error(`Not a web address: ${this._url}`);
      this.events.push('onError');
      return;
    }
    const page = addElement('iframe')!;
    this.iframe = page;
    page.style.background = '#fff';
    // Pages from our own server must not reach into the game; those from others may use their own storage.
    const own = url.origin === location.origin;
    page.setAttribute('sandbox', `allow-scripts allow-forms allow-popups${own ? '' : ' allow-same-origin'}`);
    const fail = () => {
      if (this.iframe === page) this.events.push('onError');
    };
    this.timer = clock.after(this.timeout, fail);
    page.onload = () => this.timer?.stop();
    // An iframe reports error pages as loaded too; only a request reveals that the server cannot be reached.
    fetch(url, { mode: 'no-cors' }).catch(fail);
    page.src = url.href;
    addEventListener('message', this.onMessage);
  }

  private close(): void {
    if (!this.iframe) return;
    this.timer?.stop();
    removeEventListener('message', this.onMessage);
    this.iframe.remove();
    this.iframe = undefined;
  }

  private readonly onMessage = ({ source, data }: MessageEvent): void => {
    if (source === this.iframe?.contentWindow && data === this.callMessage) this.events.push('onCall');
  };

  /** Whether another node covers the centre. */
  private covered(): boolean {
    const { width, height, anchor } = this.node;
    const centre = this.node.toWorld({ x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
    return targetsAt(centre)[0] !== this.node;
  }
}
