import { picture } from '../engine';
import { Home } from './home';
import { UI } from './topBar';

/**
 * The parts of a scene whose images are loaded before the scene appears. All other images load afterwards.
 * The scene `main` opens with the home panel.
 */
export const loadFirst = { main: [picture('ui/table'), Home, UI] };
