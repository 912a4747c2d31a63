import { assets, type Prefab, picture } from '../engine';
import { GoldAnim } from './flyingCoins';
import { Home } from './home';
import { hotupdate } from './hotupdate';
import { loadingScene } from './loadingScene';
import { main } from './main';
import { GainItem } from './rewards';
import { UI } from './upperBar';

export const scenes: Record<string, Prefab> = { hotupdate, loadingScene, main };

/** The hall opens with the home panel on the felt. */
export const firstViews = { main: [picture('ui/table'), Home, UI] };

// Made while the game runs, and asked for by path.
assets.addPrefab('gain/prefab/gainItem', GainItem);
assets.addPrefab('animPrefab/goldAnim/goldAnim', GoldAnim);
