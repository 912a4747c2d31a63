import type { Page } from 'playwright-core';
import { buttons, startButton } from './places';

// For tests in a browser: a player who takes every hint, and a page whose time runs faster.

/** Clocks, timers and frames of the next page that is opened run `times` as fast. */
export async function hurry(page: Page, times: number): Promise<void> {
  await page.addInitScript(times => {
    const { performance, setTimeout, setInterval, requestAnimationFrame } = window;
    const now = performance.now.bind(performance);
    const began = Date.now();
    performance.now = () => now() * times;
    Date.now = () => began + now() * times;
    Object.assign(window, {
      setTimeout: (fn: TimerHandler, ms = 0, ...more: unknown[]) => setTimeout(fn, ms / times, ...more),
      setInterval: (fn: TimerHandler, ms = 0, ...more: unknown[]) => setInterval(fn, ms / times, ...more),
      requestAnimationFrame: (fn: FrameRequestCallback) => requestAnimationFrame(time => fn(time * times)),
    });
  }, times);
}

/** What the player touches next, or nothing while it is not up to him. */
function nextTouch(page: Page): Promise<{ name: string; x: number; y: number } | undefined> {
  const places = {
    close: buttons.close,
    call2: buttons.call2,
    call0: buttons.call0,
    play: buttons.play,
    hint: buttons.hint,
    mustPass: buttons.mustPass,
    endTrust: buttons.endTrust,
    start: startButton,
  };
  return page.evaluate(places => {
    const { find, pagePoint } = window.engineDrive;
    for (const [name, path] of Object.entries(places)) {
      const node = find(path);
      const usable = node.components.some(part => 'interactable' in part && part.interactable);
      if (node.shown && usable) return { name, ...pagePoint(node) };
    }
    return undefined;
  }, places);
}

/** Touches what comes next until `wanted` has been touched. */
export async function playTo(page: Page, wanted: string): Promise<void> {
  for (;;) {
    const next = await nextTouch(page);
    if (next) await page.touchscreen.tap(next.x, next.y);
    if (next?.name === wanted) return;
    await page.waitForTimeout(30);
  }
}
