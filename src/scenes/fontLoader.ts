import { assets, Component } from '../engine';

/** Fetches characters that its scene can begin without, once that has shown for `delay` seconds. */
export class FontLoader extends Component {
  folder = 'fonts';
  delay = 0;

  start(): void {
    this.after(this.delay, () => assets.loadFolder(this.folder).catch(console.error));
  }
}

/** In seconds: without letters, the phone's own have to do. */
const PATIENCE = 2;

/** Its node is out of sight until the letters of the login are there: no word stands in two typefaces. */
export class HideUntilFontsLoad extends Component {
  // FontLoader that have come before answer before the next frame is drawn: then nothing is ever out of sight.
  onEnable(): void {
    const show = () => {
      this.node.opacity = 255;
    };
    this.node.opacity = 0;
    this.after(PATIENCE, show);
    assets.loadFolder('fonts/login').catch(console.error).then(show);
  }
}
