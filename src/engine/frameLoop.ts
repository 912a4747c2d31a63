import { stage } from './stage';

/** Longest time step in seconds: after a pause the game continues where it was instead of jumping ahead. */
const MAX_STEP = 0.25;

/** Runs the stage on every animation frame of the browser; returns a function that stops it. */
export function runFrames(): () => void {
  let last = performance.now();
  let next = 0;
  const frame = (now: number) => {
    next = requestAnimationFrame(frame);
    stage.frame(Math.min((now - last) / 1000, MAX_STEP));
    last = now;
  };
  next = requestAnimationFrame(frame);
  return () => cancelAnimationFrame(next);
}
