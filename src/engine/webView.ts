import { clock, type Timer } from './clock';
import { Control } from './controls';
import { addElement, layer, placeOver } from './domLayer';
import { targetsAt } from './touch';

/** A page of the web on the node's rectangle, over the canvas; it gives way when something covers it. */
export class WebView extends Control {
  /** A message of the page that names this word is a call. */
  callWord = '';
  /** Seconds until a page that does not answer counts as failed. */
  patience!: number;
  onLoading?: () => void;
  onError?: () => void;
  onCall?: () => void;

  private _url = '';
  private opened = false;
  private iframe?: HTMLIFrameElement;
  private timeout?: Timer;
  /** What happened since the last frame; told in `update`, so after the `start` that sets the handlers. */
  private events: ('onLoading' | 'onError' | 'onCall')[] = [];

  get url(): string {
    return this._url;
  }

  /** Loads the page, also an equal one; the first one when the view first shows. */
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
    for (const what of this.events.splice(0)) this[what]?.();
    if (!this.iframe) return;
    placeOver(this.iframe, this.node);
    this.iframe.style.visibility = this.covered() ? 'hidden' : 'visible';
  }

  /** Only out of sight: the page lives on until the view is opened again. */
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
    // A page of our own server must not reach into the game; a foreign one may use its own storage.
    const own = url.origin === location.origin;
    page.setAttribute('sandbox', `allow-scripts allow-forms allow-popups${own ? '' : ' allow-same-origin'}`);
    const fail = () => {
      if (this.iframe === page) this.events.push('onError');
    };
    this.timeout = clock.after(this.patience, fail);
    page.onload = () => this.timeout?.stop();
    // A frame also reports error pages as loaded; only a request tells that nobody answers.
    fetch(url, { mode: 'no-cors' }).catch(fail);
    page.src = url.href;
    addEventListener('message', this.onMessage);
  }

  private close(): void {
    if (!this.iframe) return;
    this.timeout?.stop();
    removeEventListener('message', this.onMessage);
    this.iframe.remove();
    this.iframe = undefined;
  }

  private readonly onMessage = ({ source, data }: MessageEvent): void => {
    if (source === this.iframe?.contentWindow && data === this.callWord) this.events.push('onCall');
  };

  /** Whether something lies over its middle. */
  private covered(): boolean {
    const { width, height, anchor } = this.node;
    const middle = this.node.toWorld({ x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
    return targetsAt(middle)[0] !== this.node;
  }
}
