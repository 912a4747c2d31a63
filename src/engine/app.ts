type Listener = () => void;
type EndListener = (reason?: string) => void;

/** Adds a listener and returns a function that removes it. */
function listen<F>(all: Set<F>, fn: F): () => void {
  all.add(fn);
  return () => all.delete(fn);
}

const hiding = new Set<Listener>();
const showing = new Set<Listener>();
const connecting = new Set<Listener>();
const ending = new Set<EndListener>();

export const app = {
  hidden: false,
  onHide: (fn: Listener) => listen(hiding, fn),
  onShow: (fn: Listener) => listen(showing, fn),
  /** Calls `fn` when the device has a network again. */
  onOnline: (fn: Listener) => listen(connecting, fn),
  onEnd: (fn: EndListener) => listen(ending, fn),

  /** Called by the page or the host application when the game goes to the background. */
  hide(): void {
    if (app.hidden) return;
    app.hidden = true;
    for (const fn of hiding) fn();
  },
  /** Called by the page or the host application when the game returns to the foreground. */
  show(): void {
    if (!app.hidden) return;
    app.hidden = false;
    for (const fn of showing) fn();
  },

  /** Called by the page when the device has a network again. */
  online(): void {
    for (const fn of connecting) fn();
  },

  /** Shuts the game down until the page is reloaded. The `onEnd` listeners receive the reason. */
  end(reason?: string): void {
    for (const fn of ending) fn(reason);
  },
  restart(): void {
    globalThis.location?.reload();
  },
  /** Opens a web page outside the game. */
  open(url: string): void {
    if (/^https?:/i.test(url)) globalThis.open?.(url, '_blank', 'noopener');
    else console.error(`Not a web address: ${url}`);
  },
};
