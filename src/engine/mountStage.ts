import { app } from './app';
import { clock } from './clock';
import { display, fitDisplay } from './display';
import { layer } from './domLayer';
import { runFrames } from './frameLoop';
import { GlPainter } from './glPainter';
import { drawing } from './painter';
import { pointer } from './touch';

const SIDES = ['top', 'right', 'bottom', 'left'] as const;

/** Runs the stage in an element of the page, which then fills the window. */
export function mountStage(container: HTMLElement): void {
  const painter = new GlPainter();
  const canvas = painter.element;
  const overlay = document.createElement('div');
  container.replaceChildren(canvas, overlay);
  container.style.cssText = `position: fixed; top: 0; left: 0; width: 100%; height: 100%; overflow: hidden; background: #06251f; overscroll-behavior: none; touch-action: none;
    user-select: none; -webkit-user-select: none; -webkit-touch-callout: none; -webkit-tap-highlight-color: transparent`;
  // The padding only serves to read the safe area. It does not move the elements in the layer.
  overlay.style.cssText = `position: absolute; top: 0; pointer-events: none;
    padding: ${SIDES.map(side => `env(safe-area-inset-${side}, 0px)`).join(' ')}`;
  canvas.style.position = 'absolute';
  layer.element = overlay;
  drawing.painter = painter;

  const resize = () => {
    // While the player types, the on-screen keyboard shrinks the page; the game keeps its size.
    if (overlay.querySelector('input')) return;
    // The finger is now over a different part of the game.
    pointer.cancel();
    const padding = getComputedStyle(overlay);
    const insets = SIDES.map(side => Number.parseFloat(padding.getPropertyValue(`padding-${side}`)));
    const scale = fitDisplay(container.clientWidth, container.clientHeight, insets);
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
  // The phone may have been rotated while the player typed; the delay lets the keyboard close first.
  overlay.addEventListener('blur', () => clock.after(0.5, resize), true);

  const toWorld = ({ offsetX, offsetY }: PointerEvent) => ({
    x: offsetX / layer.scale,
    y: display.visible.height - offsetY / layer.scale,
  });
  canvas.onpointerdown = event => {
    if (event.button !== 0) return;
    canvas.setPointerCapture(event.pointerId);
    pointer.down(toWorld(event), event.pointerId);
  };
  canvas.onpointermove = event => pointer.move(toWorld(event), event.pointerId);
  canvas.onpointerup = event => pointer.up(toWorld(event), event.pointerId);
  canvas.onpointercancel = event => pointer.cancel(event.pointerId);
  // Only on the canvas: a long press on a text field has to offer pasting.
  canvas.oncontextmenu = event => event.preventDefault();

  document.addEventListener('visibilitychange', () => (document.hidden ? app.hide() : app.show()));

  const stop = runFrames();
  app.onEnd(() => {
    stop();
    container.replaceChildren();
  });
}
