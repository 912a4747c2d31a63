import { app } from './app';
import { clock } from './clock';
import { layer } from './domLayer';
import { runFrames } from './frameLoop';
import { GlPainter } from './glPainter';
import { drawing } from './painter';
import { display, fitInto } from './screenSize';
import { pointer } from './touch';

const SIDES = ['top', 'right', 'bottom', 'left'] as const;

/** Runs the stage in an element of the page and fills it; wide windows get bars at the sides. */
export function openPage(container: HTMLElement): void {
  const painter = new GlPainter();
  const canvas = painter.element;
  const overlay = document.createElement('div');
  container.replaceChildren(canvas, overlay);
  container.style.cssText = `position: fixed; top: 0; left: 0; width: 100%; height: 100%; overflow: hidden; background: #06251f; overscroll-behavior: none; touch-action: none;
    user-select: none; -webkit-user-select: none; -webkit-touch-callout: none; -webkit-tap-highlight-color: transparent`;
  // The padding is only there to be read; what lies in the layer is placed from its corner.
  overlay.style.cssText = `position: absolute; top: 0; pointer-events: none;
    padding: ${SIDES.map(side => `env(safe-area-inset-${side}, 0px)`).join(' ')}`;
  canvas.style.position = 'absolute';
  layer.element = overlay;
  drawing.painter = painter;

  const resize = () => {
    // The keyboard takes its room from the page, not from the game.
    if (overlay.querySelector('input')) return;
    // Something else lies under the finger now.
    pointer.cancel();
    const padding = getComputedStyle(overlay);
    const covered = SIDES.map(side => Number.parseFloat(padding.getPropertyValue(`padding-${side}`)));
    const scale = fitInto(container.clientWidth, container.clientHeight, covered);
    layer.scale = scale;
    painter.resize(
      Math.round(1080 * scale * devicePixelRatio),
      Math.round(container.clientHeight * devicePixelRatio),
    );
    canvas.style.width = `${1080 * scale}px`;
    canvas.style.height = `${container.clientHeight}px`;
    canvas.style.left = overlay.style.left = `${(container.clientWidth - 1080 * scale) / 2}px`;
  };
  resize();
  addEventListener('resize', resize);
  // The phone may have been turned while the player typed; by then the keyboard has closed.
  overlay.addEventListener('blur', () => clock.after(0.5, resize), true);

  const at = ({ offsetX, offsetY }: PointerEvent) => ({
    x: offsetX / layer.scale,
    y: display.visible.height - offsetY / layer.scale,
  });
  canvas.onpointerdown = event => {
    if (event.button !== 0) return;
    canvas.setPointerCapture(event.pointerId);
    pointer.down(at(event), event.pointerId);
  };
  canvas.onpointermove = event => pointer.move(at(event), event.pointerId);
  canvas.onpointerup = event => pointer.up(at(event), event.pointerId);
  canvas.onpointercancel = event => pointer.cancel(event.pointerId);
  // Only here: a long press on a text field offers to paste.
  canvas.oncontextmenu = event => event.preventDefault();

  document.addEventListener('visibilitychange', () => (document.hidden ? app.hide() : app.show()));

  const stop = runFrames();
  app.onEnd(() => {
    stop();
    container.replaceChildren();
  });
}
