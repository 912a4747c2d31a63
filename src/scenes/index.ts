import type { Prefab } from '../engine';
import { hotupdate } from './hotupdate';
import { loadingScene } from './loadingScene';
import { main } from './main';

export const scenes: Record<string, Prefab> = {
  hotupdate,
  loadingScene,
  main,
};
