import type { Page } from 'playwright-core';
import type { SceneNode } from '../src/engine';
import { buttons, startButton, windows } from './nodePaths';

// Plays the game in a real browser by following the hints, and can speed up the page.

/** Speeds up the clock, timers and animation frames of a page. Has to be called before opening the page. */
export async function speedUp(page: Page, factor: number): Promise<void> {
  await page.addInitScript(factor => {
    const { performance, setTimeout, setInterval, requestAnimationFrame } = window;
    const now = performance.now.bind(performance);
    const start = Date.now();
    performance.now = () => now() * factor;
    Date.now = () => start + now() * factor;
    Object.assign(window, {
      setTimeout: (fn: TimerHandler, ms = 0, ...more: unknown[]) => setTimeout(fn, ms / factor, ...more),
      setInterval: (fn: TimerHandler, ms = 0, ...more: unknown[]) => setInterval(fn, ms / factor, ...more),
      requestAnimationFrame: (fn: FrameRequestCallback) => requestAnimationFrame(time => fn(time * factor)),
    });
  }, factor);
}

/** Returns the name and position of the next button to tap, or undefined while the player has to wait. */
function nextButton(page: Page): Promise<{ name: string; x: number; y: number } | undefined> {
  const { call2, call0, play, hint, mustPass, endTrust } = buttons;
  const places = { call2, call0, play, hint, mustPass, endTrust, start: startButton };
  return page.evaluate(
    ({ places, windows, close }) => {
      const { find, pagePoint, reacts } = window.engineDrive;
      // Some windows open by themselves. The topmost window has to be closed first.
      const closeButton = (node: SceneNode): SceneNode | undefined => {
        if (!node.active) return undefined;
        const inner = [...node.children].reverse().map(closeButton).find(Boolean);
        return inner ?? (/^(CloseBtn|gainButton)$/.test(node.name) ? node : undefined);
      };
      const open = windows.map(path => closeButton(find(path))).find(Boolean);
      if (open && !reacts(open)) return undefined;
      if (open) return { name: open === find(close) ? 'close' : 'window', ...pagePoint(open) };
      for (const [name, path] of Object.entries(places)) {
        const node = find(path);
        const usable = node.components.some(part => 'interactable' in part && part.interactable);
        if (reacts(node) && usable) return { name, ...pagePoint(node) };
      }
      return undefined;
    },
    { places, windows, close: buttons.close },
  );
}

/** Plays until the button with this name appears, and taps it. */
export async function playUntil(page: Page, name: string): Promise<void> {
  for (;;) {
    const next = await nextButton(page);
    if (next) await page.touchscreen.tap(next.x, next.y);
    if (next?.name === name) return;
    await page.waitForTimeout(30);
  }
}
