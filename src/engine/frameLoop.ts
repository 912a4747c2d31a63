import { stage } from './stage';

/** Longest step of a frame in seconds: after a pause the game goes on where it stood. */
const MAX_STEP = 0.25;

/** Lets the game run, one turn for each picture of the display; the answer stops it. */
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
