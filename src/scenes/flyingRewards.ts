// Part of the scene, but nothing plays it yet: rewards use the coins in `flyingCoins.ts`.

import { part, prefab, ref, top } from '../engine';
import { FlyGainItemAni, FlyGainStateView, FlyGainView } from '../hall/rewards/flyingRewards';
import { AppUIJoin } from '../table/round/canvasSwitch';
import { image } from './shared';

const piece = (name: string, path: string) => prefab(image(path, { name, with: [part(FlyGainView)] }));

/** The counters are at the same positions in hall and table. */
const counter = { cash: [-315, top(120)], gold: [160, top(120)] } as const;

/** Cash and gold that fly to their counters, above the windows of the hall. */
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
    { name: 'maincoin', pos: counter.cash },
    { name: 'maingold', pos: counter.gold },
    { name: 'gamecoin', pos: counter.cash },
    { name: 'gamegold', pos: counter.gold },
    { name: 'getbtn', pos: [0, -420] },
  ],
});
