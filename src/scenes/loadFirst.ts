import { picture } from '../engine';
import { Home } from './home';
import { UI } from './topBar';

/**
 * What players see first in a scene. These images are loaded before the scene appears, and all other images
 * afterwards. The scene `main` starts with the home panel.
 */
export const loadFirst = { main: [picture('ui/table'), Home, UI] };
