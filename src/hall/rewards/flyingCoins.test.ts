/*
 * Closes the settlement window with different results and follows the coins through burst, flight
 * and arrival. The waits are tuned to the timing of the animation and build on each other, so
 * changing one shifts the later checks.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openHall, pass } from '../../../tests/client';
import { buttons } from '../../../tests/nodePaths';
import { find, tap } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { FinishPopupView } from '../../table/round/interfaces';
import { IPopUpBus, ISoundBus } from '../../toolkit';
import { IFinishCloseUseGoldAnim } from './interfaces';

const popUps = objectMgr.Single(IPopUpBus);

beforeEach(openHall);

test('coins fly to the balance when the player closes the settlement window after a win', async () => {
  // Removes the random offsets, so that the coins lie exactly on the circle and their distance
  // from the centre is its radius.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const last = objectMgr.Single(IFinishCloseUseGoldAnim);
  const result = { win: 0, money: 1, vedioMoney: 2, gold: { gold: 0 }, isCloseActive: false };
  const sound = vi.spyOn(objectMgr.Single(ISoundBus), 'Play');
  const coins = () => find('HallCanvas-used').find('goldAnim')?.children ?? [];
  const close = async (data: typeof result) => {
    last.data = data;
    popUps.SetActiveImmediately(FinishPopupView, true);
    await pass(0.3);
    tap(buttons.close);
    await pass(0.1);
    return coins().length;
  };
  // Here `win: 0` stands for a win, so a result of 1 must not release any coins.
  expect(await close({ ...result, win: 1 })).toBe(0);
  const balance = find('GameCanvas_used/View/UI/MoneyView/Sprite');
  // The second pass covers the reuse of the animation node, which the first pass has created.
  for (const _ of ['first flight', 'second flight']) {
    sound.mockClear();
    const count = await close(result);
    expect(count).toBeGreaterThan(9);
    expect(find('HallCanvas-used/goldAnim').worldPosition).toEqual({ x: 540, y: 960 });
    await pass(0.2);
    expect(coins().map(coin => Math.round(Math.hypot(coin.position.x, coin.position.y)))).toEqual(
      Array(count).fill(130),
    );
    // About 0.92 seconds after the tap, the first coin has arrived and been destroyed, and the
    // second is close to the balance.
    await pass(0.62);
    expect(coins().length).toBe(count - 1);
    const [next] = coins().map(coin => coin.worldPosition);
    expect(Math.hypot(next!.x - balance.worldPosition.x, next!.y - balance.worldPosition.y)).toBeLessThan(50);
    expect(sound).toHaveBeenCalledWith({ url: 'audios/core/guideRedPackage' });
    await pass(0.1);
    expect(balance.scale.x).toBeGreaterThan(1);
    // The coins leave one after another, so the time until the last arrival grows with their
    // number.
    await pass(0.03 * count);
    expect([coins().length, balance.scale.x]).toEqual([0, 1]);
  }
  vi.mocked(Math.random).mockRestore();
});
