import { picture } from '../engine';
import { Home } from './home';
import { UI } from './topBar';

/** For each scene, the images that are loaded before the scene appears. */
export const loadFirst = { main: [picture('ui/table'), Home, UI] };

/** For each scene, the folder with the fonts of its windows. */
export const windowFonts = { loadingScene: 'fonts/login', main: 'fonts' };
