import { DelayExcuter } from '../connection';
import { type Prefab, part, prefab } from '../engine';
import { hotupdate } from './hotupdate';
import { loadingScene } from './loadingScene';

export const scenes: Record<string, Prefab> = {
  hotupdate,
  loadingScene,
  main: prefab({ kids: [{ name: 'DelayExcuter', with: [part(DelayExcuter)] }] }),
};
