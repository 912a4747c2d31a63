import { beforeEach, expect, test, vi } from 'vitest';
import { openTable, pictured } from '../../../tests/client';
import { table } from '../../../tests/nodePaths';
import { objectMgr } from '../../framework';
import { IMasterModel } from '../bidding/interfaces';
import { IOutCardCountBus } from '../plays/interfaces';
import { ICardCountBus } from '../seats/interfaces';
import { IGameSound } from '../sounds/interfaces';
import { ISpecalCardCountAnimBus } from './interfaces';

const sounds = vi.spyOn(objectMgr.Single(IGameSound), 'Play').mockReturnValue();

beforeEach(openTable);

test.each([
  { landlord: 1, counts: [17, 0, 17], plays: 5, effect: '春天' },
  { landlord: 1, counts: [17, 0, 16], plays: 5, effect: '' },
  { landlord: 1, counts: [0, 15, 17], plays: 1, effect: '反春天' },
  { landlord: 1, counts: [0, 12, 17], plays: 2, effect: '' },
  { landlord: 1, counts: [3, 12, 17], plays: 1, effect: '' },
  { landlord: -1, counts: [17, 0, 17], plays: 0, effect: '' },
])(
  'the effect "$effect" appears if landlord $landlord has played $plays times and $counts cards are left',
  ({ landlord, counts, plays, effect }) => {
    objectMgr.Single(IMasterModel).id = landlord;
    objectMgr.Single(ICardCountBus).Process(counts.map((count, id) => ({ id, count })));
    const played = objectMgr.Single(IOutCardCountBus);
    played.Clear();
    for (let i = 0; i < plays; i++) played.Inc(landlord);
    sounds.mockClear();
    objectMgr.Single(ISpecalCardCountAnimBus).Show();
    expect(pictured(`${table}/SpecalAnim`).join()).toBe(effect);
    expect(sounds.mock.calls).toEqual(effect ? [['spring']] : []);
  },
);
