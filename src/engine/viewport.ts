import { app } from './app';
import { clock } from './clock';
import { textWidth } from './drawText';
import { GlPainter } from './glPainter';
import { nullPainter } from './nullPainter';
import { drawing } from './painter';

/** Seconds between attempts to draw. */
const RETRY_DELAY = 1;

/**
 * The element in which the stage is drawn. Browsers can lose the graphics context at any time. If the graphics
 * process crashes twice, they never restore it and refuse new ones for up to two minutes. The viewport
 * therefore starts over with a new canvas until one works.
 */
export class Viewport {
  readonly element = document.createElement('div');

  private painter?: GlPainter;
  private size = { width: 0, height: 0 };

  /** `onOutage` is called with true when nothing can be drawn for a while, and with false when it is over. */
  constructor(private readonly onOutage: (isOut: boolean) => void) {
    // Texts are measured even while nothing can be drawn.
    drawing.painter = { ...nullPainter, textWidth };
    this.start(1);
  }

  /** Sets the size of the canvas in pixels. */
  resize(width: number, height: number): void {
    this.size = { width, height };
    this.painter?.resize(width, height);
  }

  /** Has the next frame drawn even if nothing changes. */
  redraw(): void {
    this.painter?.redraw();
  }

  private start(attempt: number): void {
    try {
      this.show(new GlPainter(() => this.startLater(1)));
      if (attempt > 2) this.onOutage(false);
    } catch (error) {
      // The first attempt also fails if the context is lost during the setup.
      if (attempt === 2 && !app.hidden) {
        console.error(error);
        this.onOutage(true);
      }
      // Attempts in the background don't count, because browsers may refuse until the player returns.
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
    // Browsers show a broken image instead of a canvas without a context.
    this.element.replaceChildren();
    clock.after(RETRY_DELAY, () => this.start(attempt));
  }
}
