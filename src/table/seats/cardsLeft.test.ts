import { beforeEach, expect, test, vi } from 'vitest';
import { openTable } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { shown, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IClearBus } from '../round/interfaces';
import { ICardCountSound, IGameSound } from '../sounds/interfaces';
import { ICardCountBus } from './interfaces';

const sounds = vi.spyOn(objectMgr.Single(IGameSound), 'Play').mockReturnValue();
const counted = vi.spyOn(objectMgr.Single(ICardCountSound), 'Play').mockReturnValue();

beforeEach(openTable);

test('a seat with few cards left causes one warning per round', () => {
  const bus = objectMgr.Single(ICardCountBus);
  const label = `${seats[2]}/CardCountView/View`;
  const left = (count: number) => {
    vi.clearAllMocks();
    bus.Process([{ id: 2, count }]);
    return [...sounds.mock.calls.flat(), ...counted.mock.calls.flat()];
  };
  expect(shown(label)).toBe(false);
  bus.Show(true);
  expect([17, 17, 5, 3, 1, 0].map(left)).toEqual([[17], [], [5], ['warn', 3], [1], [0]]);
  expect([shown(label), text(`${label}/countTxt`)]).toEqual([true, '0']);
  expect([4, 2].map(left)).toEqual([[4], [2]]);
  expect(shown(`${seats[2]}/CardCountAnimView/Figure`)).toBe(true);
  objectMgr.Single(IClearBus).Clear();
  expect([4, 2].map(left)).toEqual([[4], ['warn', 2]]);
});
