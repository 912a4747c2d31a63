/*
 * Runs the hall against a simulated server and checks both marquees: the list that rises and the
 * rows that cross the screen. Messages come in through a server push or directly through
 * `IMarquessProcesser`; the tests then let time pass and look at the nodes. The hall is entered
 * once and its state is shared, so the order of the tests matters: the second one ends with the
 * marquees turned on, and the third starts from there.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { home } from '../../../tests/nodePaths';
import { asked, enterHall, pass, server, until } from '../../../tests/world';
import { IClinetLocalData, ISetingGame } from '../../account/interfaces';
import { Label, stage } from '../../engine';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IWithdrawBarrageTri } from '../withdrawal/interfaces';
import { IMarquessProcesser } from './interfaces';
import { BarrageManager } from './rowBarrage';

const rows = `${home}/barragePanel/barrageMananger`;
const rising = `${home}/rollListPanel/Box/rollList`;

/**
 * A message that has faded out stays active until its node arrives, so the opacity is checked too.
 */
const messages = (panel: string) =>
  find(panel)
    .children.filter(item => item.shown && item.opacity > 0)
    .map(item => item.getAllBelow(Label)[0]!.text);

function setBarrage(on: boolean): void {
  objectMgr.Single(IClinetLocalData).setIsBarrage(on);
  objectMgr.Single(ISetingGame).updateBarrage();
}

beforeAll(() => enterHall());

test('marquees show newer messages first, and request more messages when few are left', async () => {
  const marquees = objectMgr.Single(IMarquessProcesser);
  const data = ['甲', '乙', '丙'].map(desc => ({ head: 'http://avatar', desc }));
  server.push(proto.AckScrollMsg, { jsonResp: JSON.stringify({ code: 0, data }) });
  await until(() => messages(rising).includes('丙'), 1.4);
  // The views take messages from the end of their list, so 丙 comes before 乙 and 甲.
  expect(messages(rising)).not.toContain('乙');
  const first = find(rising).children.find(item => item.getAllBelow(Label)[0]!.text === '丙')!;
  const { y } = first.position;
  marquees.addMarquessData({ head: '', desc: '我' });
  await until(() => messages(rising).includes('我'), 1.4);
  expect(first.position.y).toBeGreaterThan(y);
  await until(() => messages(rising).includes('乙'), 1.4);
  await until(() => messages(rows).includes('我'), 4.1);

  objectMgr.Single(IWithdrawBarrageTri).stop(); // it also requests messages, at a random time
  // Dropping the frames recorded so far makes the count below cover only the next 60 seconds.
  server.frames.length = 0;
  await pass(60);
  expect(asked(proto.ReqScrollMsg).length).toBe(1); // one reply contains enough messages for a minute
  expect(messages(rising)).toHaveLength(4);
  expect(find(rising).children.length + find(rows).children.length).toBeLessThan(8);
});

test('marquees that the player has turned off stay hidden after the hall is reloaded', async () => {
  setBarrage(false);
  expect([...messages(rows), ...messages(rising)]).toEqual([]);
  // The views are built again here and read the stored setting in `onLoad`.
  stage.load('main');
  await pass(10);
  expect([...messages(rows), ...messages(rising)]).toEqual([]);
  setBarrage(true);
  setBarrage(false);
  setBarrage(true);
  await pass(5);
  expect([messages(rows).length, messages(rising).length]).toEqual([1, 3]);
});

test('messages that cross the screen never overlap', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  // The `list` setters copy with array spread, which copes with a batch of this size; passing
  // 300,000 items as call arguments could exhaust the stack.
  objectMgr.Single(IMarquessProcesser).Process(Array(300_000).fill({ head: '', desc: '满堂彩' }));
  const manager = find(rows).get(BarrageManager)!;
  // The interval is read when `open` creates the timer, so it has to be set first.
  manager.creatorItemTime = 0.3;
  manager.open();
  const crossing = () =>
    find(rows).children.filter(({ shown, position, width }) => shown && position.x > -540 - width);
  let [most, leftmost] = [0, 0];
  for (let i = 0; i < 100; i++) {
    await pass(0.1);
    const cross = crossing();
    most = Math.max(most, cross.length);
    for (const { position, width } of cross) {
      leftmost = Math.min(leftmost, position.x + width);
      // Messages in one row share `y`. If one is at x = -100 and 150 wide, the next must be beyond
      // x = 50.
      for (const next of cross)
        if (next.position.y === position.y && next.position.x > position.x)
          expect(next.position.x - position.x).toBeGreaterThan(width);
    }
  }
  expect(most).toBeGreaterThan(4);
  expect(leftmost).toBeLessThan(-500); // messages leave the screen before they disappear
  // At one message every 0.3 seconds the rows run out, and `sendItem` then skips its turn with
  // this warning.
  expect(console.warn).toHaveBeenCalledWith('没有空白行, 请检查是否回收');
});
