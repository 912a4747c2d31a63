import { beforeEach, expect, test } from 'vitest';
import { openTable, showing } from '../../../tests/client';
import { seats } from '../../../tests/places';
import { objectMgr } from '../../framework';
import { IUserOperationTipBus, UserOperationType } from './interfaces';

beforeEach(openTable);

test('a seat shows what it did until it acts again', () => {
  const tips = objectMgr.Single(IUserOperationTipBus);
  const all = () => seats.map(seat => showing(`${seat}/UserOperationTipView`).join());
  tips.Process({ id: 0, state: UserOperationType.NotCallScore });
  tips.Process({ id: 1, state: UserOperationType.OneScore });
  expect(all()).toEqual(['NotCallScore', 'OneScore', '']);
  tips.Process({ id: 2, state: UserOperationType.NotOutCard });
  expect(all()).toEqual(['', 'OneScore', 'NotOutCard']);
  tips.Process({ id: 2, state: UserOperationType.EmptyCard });
  expect(all()).toEqual(['', 'OneScore', 'EmptyCard']);
  tips.Clear();
  expect(all()).toEqual(['', '', '']);
});
