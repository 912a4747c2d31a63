import { part, prefab } from '../engine';
import { goldAnim } from '../hall/rewards/flyingCoins';
import { image } from './shared';

const coin = (name: string, path: string, scale = 1) => prefab(image(path, { name, scale }));

/** Coins that burst out in a circle and then fly to the player's balance. */
export const GoldAnim = prefab({
  name: 'goldAnim',
  with: [
    part(goldAnim, {
      count: 16,
      r: 130,
      animPrefab: coin('goldAnimItem', 'ui/icon/coin@80'),
      times: { burst: 0.3, next: 0.03, flight: 0.6 },
    }),
  ],
});
