import { assets, Component } from '../engine';

/** Loads characters that are not needed at first, `delay` seconds after the scene has appeared. */
export class FontLoader extends Component {
  folder = 'fonts';
  delay = 0;

  start(): void {
    this.after(this.delay, () => assets.loadFolder(this.folder).catch(console.error));
  }
}

/** Seconds after which the text appears anyway, in a system font. */
const PATIENCE = 2;

/** Hides its node until the login characters are loaded, so that no text mixes two fonts. */
export class HideUntilFontsLoad extends Component {
  // If they are already loaded, the node reappears before the next frame is drawn.
  onEnable(): void {
    const show = () => {
      this.node.opacity = 255;
    };
    this.node.opacity = 0;
    this.after(PATIENCE, show);
    assets.loadFolder('fonts/login').catch(console.error).then(show);
  }
}
