import { expect, test, vi } from 'vitest';
import { bindFake } from '../../../tests/bindFake';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IOwnUserModel } from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import { AppUIType, ILoginBus, IStartGameTri, ITableBus, ITableInfo } from './interfaces';
import './rejoin';
import './currentTable';

const owner = bindFake(IOwnUserModel, { userId: 0 });
const calls: unknown[][] = [];
bindFake(IStartGameTri, { Run: isReIn => calls.push(['start', isReIn]) });
bindFake(IBgmBus, { PlayByType: type => calls.push(['music', type]) });
bindFake(ITableBus, { TryClear: () => calls.push(['clear']) });

test('after a login, the player rejoins the current round, if there is one', () => {
  vi.useFakeTimers();
  const login = (table: string) => {
    calls.length = 0;
    objectMgr.Single(ITableInfo).id = table;
    objectMgr.Single(ILoginBus).Process(undefined!, Object.assign(new proto.AckAutoLogin(), { uid: 5 }));
    const soon = [...calls];
    vi.advanceTimersByTime(1000);
    return [soon, calls.slice(soon.length)];
  };
  expect(login('t')).toEqual([[['clear']], [['start', true]]]);
  expect(login('')).toEqual([[['clear']], [['music', AppUIType.Lobby]]]);
  expect(owner.userId).toBe(5);
});
