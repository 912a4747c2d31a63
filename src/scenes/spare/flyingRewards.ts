// Unused: an animation of flying rewards. The game plays the animation in flyingCoins.ts instead.

import { part, prefab, ref, top } from '../../engine';
import { FlyGainItemAni, FlyGainStateView, FlyGainView } from '../../hall/rewards/spare/flyingRewards';
import { AppUIJoin } from '../../table/round/canvasSwitch';
import { image } from '../shared';

const piece = (name: string, path: string) => prefab(image(path, { name, with: [part(FlyGainView)] }));

/** Where the screen shows the player's cash and gold ingots, both in the hall and at the table. */
const balance = { cash: [-315, top(120)], gold: [160, top(120)] } as const;

/** Coins and gold ingots that fly to the player's balances. */
export const GainFlyEffect = prefab({
  name: 'GainFlyEffect',
  fill: true,
  with: [
    part(FlyGainItemAni, {
      coinItem: piece('GainFlayCoinView', 'ui/icon/coin@80'),
      goldItem: piece('GainFlayGoldView', 'ui/ingot'),
      mainCoinPos: ref('maincoin'),
      mainGoldPos: ref('maingold'),
      gameCoinPos: ref('gamecoin'),
      gameGoldPos: ref('gamegold'),
      startPos: ref('getbtn'),
      r: 50,
      randomScope: 50,
      times: { burst: 0.1, next: 0.03, flight: 0.8 },
    }),
    part(FlyGainStateView),
    part(AppUIJoin),
  ],
  children: [
    { name: 'maincoin', pos: balance.cash },
    { name: 'maingold', pos: balance.gold },
    { name: 'gamecoin', pos: balance.cash },
    { name: 'gamegold', pos: balance.gold },
    { name: 'getbtn', pos: [0, -420] },
  ],
});
