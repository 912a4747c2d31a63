import { app } from './app';
import { clock } from './clock';
import { display, fitDisplay } from './display';
import { layer } from './domLayer';
import { runFrames } from './frameLoop';
import { pointer } from './touch';
import { Viewport } from './viewport';

const SIDES = ['top', 'right', 'bottom', 'left'] as const;

/** Maximum width of the canvas, in pixels. A wider canvas needs more memory but shows no more detail. */
const MAX_WIDTH = 1080;

/**
 * Runs the game in `container`, which then fills the window. `onOutage` receives true when the browser can no
 * longer draw, and false when the browser can draw again.
 */
export function mountStage(container: HTMLElement, onOutage: (isOut: boolean) => void): void {
  const viewport = new Viewport(onOutage);
  const { element } = viewport;
  const overlay = document.createElement('div');
  container.replaceChildren(element, overlay);
  container.style.cssText = `position: fixed; top: 0; left: 0; width: 100%; height: 100%; overflow: hidden; background: #06251f; overscroll-behavior: none; touch-action: none;
    user-select: none; -webkit-user-select: none; -webkit-touch-callout: none; -webkit-tap-highlight-color: transparent`;
  // `resize` reads the safe area from this padding.
  overlay.style.cssText = `position: absolute; top: 0; pointer-events: none;
    padding: ${SIDES.map(side => `env(safe-area-inset-${side}, 0px)`).join(' ')}`;
  element.style.position = 'absolute';
  layer.element = overlay;

  let size = '';
  const resize = () => {
    // The on-screen keyboard shrinks the page, but the game keeps its size while the player types.
    if (overlay.querySelector('input')) return;
    // The host application may load the page before giving it a size, or shrink it to nothing for a moment.
    const { clientWidth, clientHeight } = container;
    if (clientWidth === 0 || clientHeight === 0) return;
    // After a resize, a finger that is still on the screen is over a different part of the game.
    const newSize = `${clientWidth} ${clientHeight}`;
    if (newSize !== size) pointer.cancel();
    size = newSize;
    const padding = getComputedStyle(overlay);
    const safeAreaInsets = SIDES.map(side => Number.parseFloat(padding.getPropertyValue(`padding-${side}`)));
    const scale = fitDisplay(clientWidth, clientHeight, safeAreaInsets);
    layer.scale = scale;
    const width = 1080 * scale;
    const density = Math.min(devicePixelRatio, MAX_WIDTH / width);
    viewport.resize(Math.round(width * density), Math.round(clientHeight * density));
    element.style.width = `${width}px`;
    element.style.height = `${clientHeight}px`;
    element.style.left = overlay.style.left = `${(clientWidth - width) / 2}px`;
  };
  resize();
  addEventListener('resize', resize);
  // The player may have rotated the phone while typing. The delay lets the keyboard close first.
  overlay.addEventListener('blur', () => clock.after(0.5, resize), true);

  const toWorld = ({ offsetX, offsetY }: PointerEvent) => ({
    x: offsetX / layer.scale,
    y: display.visible.height - offsetY / layer.scale,
  });
  element.onpointerdown = event => {
    if (event.button !== 0) return;
    // When a primary pointer goes down, no other finger is on the screen. Earlier touches have ended, even if
    // the browser has not reported it.
    if (event.isPrimary) pointer.cancel();
    element.setPointerCapture(event.pointerId);
    pointer.down(toWorld(event), event.pointerId);
  };
  element.onpointermove = event => pointer.move(toWorld(event), event.pointerId);
  element.onpointerup = event => pointer.up(toWorld(event), event.pointerId);
  element.onpointercancel = event => pointer.cancel(event.pointerId);
  // A long press on the canvas must not open the browser's context menu.
  element.oncontextmenu = event => event.preventDefault();

  document.addEventListener('visibilitychange', () => (document.hidden ? app.hide() : app.show()));
  addEventListener('online', app.online);
  // Browsers may discard the content of the canvas while the page is in the background.
  app.onShow(() => viewport.redraw());

  const stop = runFrames();
  app.onEnd(() => {
    stop();
    container.replaceChildren();
  });
}
