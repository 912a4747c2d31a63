import { stage } from './stage';

/** Maximum time step, in seconds. The limit prevents the game from jumping ahead after a pause. */
const MAX_STEP = 0.25;

/** Runs the stage on every animation frame of the browser. Returns a function that stops the loop. */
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
