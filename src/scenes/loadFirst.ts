import { picture } from '../engine';
import { Home } from './home';
import { UI } from './topBar';

/** What has to be there before a scene shows; its other pictures follow. The hall opens with the home panel on the felt. */
export const loadFirst = { main: [picture('ui/table'), Home, UI] };
