import type { Page } from 'playwright-core';
import type { SceneNode } from '../src/engine';
import { buttons, startButton, windows } from './nodePaths';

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
  const { call2, call0, play, hint, mustPass, endTrust } = buttons;
  const places = { call2, call0, play, hint, mustPass, endTrust, start: startButton };
  return page.evaluate(
    ({ places, windows, close }) => {
      const { find, pagePoint } = window.engineDrive;
      // Rewards come by themselves: the uppermost window goes first.
      const closeButton = (node: SceneNode): SceneNode | undefined => {
        if (!node.active) return undefined;
        const inner = [...node.children].reverse().map(closeButton).find(Boolean);
        return inner ?? (/^(CloseBtn|gainButton)$/.test(node.name) ? node : undefined);
      };
      const open = windows.map(path => closeButton(find(path))).find(Boolean);
      if (open) return { name: open === find(close) ? 'close' : 'window', ...pagePoint(open) };
      for (const [name, path] of Object.entries(places)) {
        const node = find(path);
        const usable = node.components.some(part => 'interactable' in part && part.interactable);
        if (node.shown && usable) return { name, ...pagePoint(node) };
      }
      return undefined;
    },
    { places, windows, close: buttons.close },
  );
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
