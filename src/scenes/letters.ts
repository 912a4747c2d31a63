import { assets, Component } from '../engine';

/** Fetches the characters that the way into the hall does without, once its scene has shown for `delay` seconds. */
export class Letters extends Component {
  delay = 0;

  start(): void {
    this.after(this.delay, () => assets.loadFolder('fonts').catch(console.error));
  }
}
