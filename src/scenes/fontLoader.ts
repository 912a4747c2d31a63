import { assets, Component } from '../engine';

/** Loads the fonts that a scene does not need immediately. */
export class FontLoader extends Component {
  folder = 'fonts';
  /** Seconds to wait after the start of the scene before the fonts are downloaded. */
  delay = 0;

  start(): void {
    this.after(this.delay, () => assets.loadFolder(this.folder).catch(console.error));
  }
}

/** Maximum time to wait for a font, in seconds. After this time, the text appears in a system font. */
const PATIENCE = 2;

/** Hides its node until the login fonts are loaded, so that the text does not visibly change font. */
export class HideUntilFontsLoad extends Component {
  onEnable(): void {
    const show = () => {
      this.node.opacity = 255;
    };
    this.node.opacity = 0;
    this.after(PATIENCE, show);
    assets.loadFolder('fonts/login').catch(console.error).then(show);
  }
}
