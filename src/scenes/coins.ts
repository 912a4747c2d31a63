import { part, picture, prefab, Sprite } from '../engine';
import { goldAnim } from '../hall/rewards/coins';

const coin = (name: string, path: string, scale = 1) =>
  prefab({ name, scale, with: [part(Sprite, { picture: picture(path) })] });

/** Coins that burst out and fly to the player's cash. */
export const GoldAnim = prefab({
  name: 'goldAnim',
  with: [part(goldAnim, { count: 16, r: 130, animPrefab: coin('goldAnimItem', 'ui/icon/coin@80') })],
});
