import { picture } from '../engine';
import { Home } from './home';
import { UI } from './topBar';

/** Assets that are loaded before a scene appears. The others follow: the hall opens with the home panel. */
export const loadFirst = { main: [picture('ui/table'), Home, UI] };
