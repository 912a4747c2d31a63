import { assets, Component } from '../engine';

/** Fetches characters that its scene can begin without, once that has shown for `delay` seconds. */
export class Letters extends Component {
  folder = 'fonts';
  delay = 0;

  start(): void {
    this.after(this.delay, () => assets.loadFolder(this.folder).catch(console.error));
  }
}
