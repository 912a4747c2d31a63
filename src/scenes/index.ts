/*
 * Gathers the scenes in one object and, as a side effect of being imported, registers two prefabs
 * under fixed paths.
 */
import { assets } from '../engine';
import { GoldAnim } from './flyingCoins';
import { hotupdate } from './hotupdate';
import { loadingScene } from './loadingScene';
import { main } from './main';
import { GainItem } from './rewardWindow';

export const scenes = { hotupdate, loadingScene, main };

// The hall loads these prefabs by path.
assets.addPrefab('gain/prefab/gainItem', GainItem);
assets.addPrefab('animPrefab/goldAnim/goldAnim', GoldAnim);
