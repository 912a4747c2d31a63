/*
 * Checks one step of the list with three rows and four messages. Network sending is mocked,
 * because the view requests messages whenever it has three or fewer left.
 */
import { expect, test, vi } from 'vitest';
import { Label, part, prefab, ref } from '../../../engine';
import { boot, find, run, shown, text } from '../../../engine/drive';
import { NetMgr, objectMgr } from '../../../framework';
import '../../../registration';
import { IMarquessProcesser } from '../interfaces';
import { RollList, RollListItem, RollListProcessor, RollListView } from './rollList';

// `run` below has to advance these timers itself, together with the frames.
vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send: vi.fn() } as never);

test('the first row moves to the end of the list and gets the next message', async () => {
  const places = [0, 1, 2].map(i => ({ x: 0, y: 100 - 50 * i }));
  const panel = prefab({
    name: 'List',
    with: [
      part(RollListView, { rollList: ref('.', RollList) }),
      part(RollList, { posList: places, itemNodeList: [ref('a'), ref('b'), ref('c')] }),
    ],
    children: ['a', 'b', 'c'].map(name => ({
      name,
      with: [part(Label), part(RollListItem, { conentLabel: ref(name, Label) })],
    })),
  });
  await boot({ test: prefab({ children: [panel] }) }, 'test');
  await run(0.05);
  const list = find('List').get(RollList)!;
  objectMgr.Single(IMarquessProcesser).Process(['1', '2', '3', '4'].map(desc => ({ head: '', desc })));
  list.init();
  new RollListProcessor().openBarrage();
  // This covers the pause of 1 second and the move of 1 second, but no second step.
  await run(2.1, ms => vi.advanceTimersByTime(ms));
  const items = ['a', 'b', 'c'].map(name => [
    text(`List/${name}`),
    shown(`List/${name}`),
    find(`List/${name}`).position.y,
  ]);
  // Messages are taken from the end: `init` gives '4' to a, '3' to b and '2' to c. The step then
  // moves a to the last place, where it is hidden and takes '1'.
  expect(items).toEqual([
    ['1', false, 0],
    ['3', true, 100],
    ['2', true, 50],
  ]);
});
