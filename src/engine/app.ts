type Listener = () => void;

/** Adds a listener; the answer removes it. */
function listen(all: Set<Listener>, fn: Listener): () => void {
  all.add(fn);
  return () => all.delete(fn);
}

const hiding = new Set<Listener>();
const showing = new Set<Listener>();
const ending = new Set<Listener>();

export const app = {
  hidden: false,
  onHide: (fn: Listener) => listen(hiding, fn),
  onShow: (fn: Listener) => listen(showing, fn),
  onEnd: (fn: Listener) => listen(ending, fn),

  /** The page or the host says that the player no longer sees the game, or sees it again. */
  hide(): void {
    if (app.hidden) return;
    app.hidden = true;
    for (const fn of hiding) fn();
  },
  show(): void {
    if (!app.hidden) return;
    app.hidden = false;
    for (const fn of showing) fn();
  },

  /** Stops for good. */
  end(): void {
    for (const fn of ending) fn();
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
