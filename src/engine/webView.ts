import { clock, type Timer } from './clock';
import { Control } from './controls';
import { layer, overlay, place } from './domLayer';
import { takersAt } from './touch';

/** Seconds until a page that does not answer counts as failed. */
const PATIENCE = 15;

/** A page of the web on the node's rectangle, over the canvas; it gives way when something covers it. */
export class WebView extends Control {
  /** A message of the page that names this word is a call. */
  callWord = '';
  onLoading?: () => void;
  onError?: () => void;
  onCall?: () => void;

  private address = '';
  private opened = false;
  private page?: HTMLIFrameElement;
  private patience?: Timer;
  /** What happened since the last frame; told in `update`, so after the `start` that sets the handlers. */
  private news: ('onLoading' | 'onError' | 'onCall')[] = [];

  get url(): string {
    return this.address;
  }

  /** Loads the page, also an equal one; the first one when the view first shows. */
  set url(url: string) {
    this.address = url;
    if (this.opened && this.alive) this.load();
  }

  onEnable(): void {
    if (this.opened) return;
    this.opened = true;
    if (this.address) this.load();
  }

  update(): void {
    for (const what of this.news.splice(0)) this[what]?.();
    if (!this.page) return;
    place(this.page, this.node);
    this.page.style.visibility = this.covered() ? 'hidden' : 'visible';
  }

  /** Only out of sight: the page lives on until the view is opened again. */
  onDisable(): void {
    if (this.page) this.page.style.visibility = 'hidden';
  }

  onDestroy(): void {
    this.close();
  }

  private load(): void {
    if (!layer.element) return;
    this.close();
    this.news.push('onLoading');
    const url = new URL(this.address, location.href);
    if (!/^https?:$/.test(url.protocol)) {
      console.error(`Not a web address: ${this.address}`);
      this.news.push('onError');
      return;
    }
    const page = overlay('iframe')!;
    this.page = page;
    page.style.background = '#fff';
    // A page of our own server must not reach into the game; a foreign one may use its own storage.
    const own = url.origin === location.origin;
    page.setAttribute('sandbox', `allow-scripts allow-forms allow-popups${own ? '' : ' allow-same-origin'}`);
    const fail = () => {
      if (this.page === page) this.news.push('onError');
    };
    this.patience = clock.after(PATIENCE, fail);
    page.onload = () => this.patience?.stop();
    // A frame also reports error pages as loaded; only a request tells that nobody answers.
    fetch(url, { mode: 'no-cors' }).catch(fail);
    page.src = url.href;
    addEventListener('message', this.hear);
  }

  private close(): void {
    if (!this.page) return;
    this.patience?.stop();
    removeEventListener('message', this.hear);
    this.page.remove();
    this.page = undefined;
  }

  private readonly hear = ({ source, data }: MessageEvent): void => {
    if (source === this.page?.contentWindow && data === this.callWord) this.news.push('onCall');
  };

  /** Whether something lies over its middle. */
  private covered(): boolean {
    const { width, height, anchor } = this.node;
    const middle = this.node.toWorld({ x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
    return takersAt(middle)[0] !== this.node;
  }
}
