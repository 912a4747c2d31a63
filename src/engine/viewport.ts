import { app } from './app';
import { clock } from './clock';
import { textWidth } from './drawText';
import { GlPainter } from './glPainter';
import { nullPainter } from './nullPainter';
import { drawing } from './painter';

/** Seconds until the next attempt to create a canvas. */
const RETRY_DELAY = 1;

/**
 * Contains the canvas, and replaces it when the browser loses the graphics context. Browsers may refuse new
 * contexts for up to two minutes, so the viewport keeps trying.
 */
export class Viewport {
  readonly element = document.createElement('div');

  private painter?: GlPainter;
  private size = { width: 0, height: 0 };

  /** `onOutage` receives true when the browser can no longer draw, and false when it can draw again. */
  constructor(private readonly onOutage: (isOut: boolean) => void) {
    // The layout needs the width of text even before the first canvas exists.
    drawing.painter = { ...nullPainter, textWidth };
    this.start(1);
  }

  /** Sets the size of the canvas in pixels. */
  resize(width: number, height: number): void {
    this.size = { width, height };
    this.painter?.resize(width, height);
  }

  /** Forces the next frame to be drawn, even if nothing changes. */
  redraw(): void {
    this.painter?.redraw();
  }

  private start(attempt: number): void {
    try {
      this.show(new GlPainter(() => this.startLater(1)));
      if (attempt > 2) this.onOutage(false);
    } catch (error) {
      // The first failure is not reported, because the graphics context may have been lost during setup.
      if (attempt === 2 && !app.hidden) {
        console.error(error);
        this.onOutage(true);
      }
      // Attempts in the background do not count, because browsers may refuse to create a context for a hidden
      // page.
      this.startLater(app.hidden ? attempt : attempt + 1);
    }
  }

  private show(painter: GlPainter): void {
    this.painter = painter;
    drawing.painter = painter;
    painter.resize(this.size.width, this.size.height);
    painter.element.style.cssText = 'display: block; width: 100%; height: 100%';
    this.element.replaceChildren(painter.element);
  }

  private startLater(attempt: number): void {
    // Removes the canvas, because browsers show a broken image when a canvas has lost its context.
    this.element.replaceChildren();
    clock.after(RETRY_DELAY, () => this.start(attempt));
  }
}
