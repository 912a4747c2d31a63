import { beforeAll, beforeEach, expect, test } from 'vitest';
import { newTasks } from '../../../server/tasks';
import { home, popUp, prize, reward, startButton } from '../../../tests/nodePaths';
import { enterByWechat, host, watch } from '../../../tests/phone';
import { playOn, press, toasts } from '../../../tests/player';
import { account, pass, reconnect, Socket, sent, server, until } from '../../../tests/world';
import { Button, Sprite } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { proto } from '../../protocol';

beforeAll(enterByWechat);

const tasks = `${popUp('TaskPopUp')}/Anim`;
const offer = `${popUp('TaskGainPopUp')}/Anim`;
const rows = () => find(`${tasks}/Node/List/content`).children;
const rowTexts = () =>
  rows().map(row => [
    text(row.find('taskDes')!),
    text(row.find('progressDesTxt')!),
    row.find('stateLayer')!.children.find(state => state.active)?.name,
  ]);

beforeEach(() => {
  server.frames.length = 0;
});

test('finished tasks offer a reward, and the button of an unfinished task starts a round', async () => {
  const attention = `${home}/TaskGameEntryBtn/Ani/Glow`;
  const [play, win, look] = account().tasks;
  Object.assign(play!, { already_finish_num: 1, task_status: 1 });
  Object.assign(win!, { already_finish_num: 3, task_status: 2 });
  Object.assign(look!, { already_finish_num: 2, task_status: 1 });
  await reconnect();
  expect(shown(attention)).toBe(true);
  tap(`${home}/TaskGameEntryBtn`);
  await until(() => rows().length === 3);
  expect(shown('GameCanvas_used/View/UI/MoneyView/OpenExtraBtn')).toBe(false);
  expect(rowTexts()).toEqual([
    ['赢2局', '100%', 'awardBtn'],
    ['打5局', '20%', 'goBtn'],
    ['看3个视频', '66%', 'goBtn'],
  ]);
  expect(
    rows().map(row => [text(row.find('rewardDesTxt')!), row.find('Bar/Fill')!.get(Sprite)?.filled]),
  ).toEqual([
    ['最高3元', 1],
    ['最高2元', 0.2],
    ['最高1元', 2 / 3],
  ]);
  tap(rows()[0]!.find('stateLayer/awardBtn')!);
  await until(offer);
  await watch(`${offer}/Node/videoBtn`, 'skipped');
  expect([shown(offer), sent(proto.ReqReceiveTask)]).toEqual([true, []]);
  tap(`${offer}/CloseBtn`);
  await pass(0.5);
  // The video for the first reward finishes the task of watching videos.
  for (const [task, yuan] of [
    [win, 3],
    [look, 1],
  ] as const) {
    const { cash } = account();
    server.frames.length = 0;
    tap(rows()[0]!.find('stateLayer/awardBtn')!);
    await until(offer);
    expect(text(`${offer}/Node/Packet/Letter/Amount`)).toBe(`${yuan}元`);
    Socket.network.latency = 1000;
    await watch(`${offer}/Node/videoBtn`);
    await until(() => !find(`${offer}/Node/videoBtn`).get(Button)?.interactable);
    Socket.network.latency = 0;
    await until(prize);
    expect([text(prize), account().cash - cash, shown(offer)]).toEqual([`${yuan}元`, yuan * 100, false]);
    expect(sent(proto.ReqReceiveTask)).toMatchObject([
      { task_id: task!.task_id, cpm: 12.5, ad_id: 'u1', dev_token: 'hs-1' },
    ]);
    tap(`${reward}/gainButton`);
    await pass(0.5);
    expect(text('GameCanvas_used/View/UI/MoneyView/txt')).toBe(`${(account().cash / 100).toFixed(2)}元`);
  }
  expect(rowTexts().slice(1)).toEqual([
    ['赢2局', '100%', 'done'],
    ['看3个视频', '100%', 'done'],
  ]);
  expect(shown(attention)).toBe(false);

  server.answer(proto.NotSettlement, { data: { auxiliary_Info: {} } });
  tap(rows()[0]!.find('stateLayer/goBtn')!);
  await pass(1);
  expect([shown(tasks), rows().length, shown(home)]).toEqual([false, 0, false]);
  await playOn();
  await press('close');
  await until(startButton);
});

const renewTasks = () => {
  account().tasks = newTasks(10);
};
const hideTasks = (times: number) => server.answer(proto.AckTaskList, { data: { list: [] } }, times);

test.each([
  ['paid, and no task is left', 'done', () => hideTasks(1)],
  ['paid, but the reply is lost', 'goBtn', () => server.answer(proto.AckReceiveTask, 'drop')],
  ['refused, because there are new tasks', 'goBtn', renewTasks],
  ['refused, and no task is left', undefined, () => [renewTasks(), hideTasks(2)]],
])('a reward is not offered again if it is %s', async (reason, button, change) => {
  account().tasks = newTasks();
  for (const task of account().tasks) task.task_status = 3;
  account().tasks[0]!.task_status = 2;
  tap(`${home}/TaskGameEntryBtn`);
  await until(() => rows().length === 3);
  tap(rows()[0]!.find('stateLayer/awardBtn')!);
  await until(offer);
  change();
  await watch(`${offer}/Node/videoBtn`);
  if (reason.includes('lost')) await reconnect();
  expect(shown(offer)).toBe(false);
  expect(toasts()).toEqual(reason.startsWith('refused') ? ['奖励已领取'] : []);
  if (shown(reward)) tap(`${reward}/gainButton`);
  await pass(0.5);
  const buttons = rowTexts().map(([, , state]) => state);
  expect([buttons.includes(button), buttons.includes('awardBtn')]).toEqual([true, false]);
  tap(`${tasks}/CloseBtn`);
  await pass(0.5);
});

test('after a login, the open window shows the current tasks, even if as many rewards can be claimed', async () => {
  account().tasks = newTasks();
  tap(`${home}/TaskGameEntryBtn`);
  await until(() => rows().length === 3);
  renewTasks();
  account().tasks[0]!.desc = '打8局';
  await reconnect();
  expect(rowTexts()[0]![0]).toBe('打8局');
  tap(`${tasks}/CloseBtn`);
  await pass(0.5);
});

test('a slow video pays the task for which the player has requested it, not the one offered since', async () => {
  account().tasks = newTasks();
  const [first, second] = account().tasks;
  for (const task of [first!, second!]) task.task_status = 2;
  tap(`${home}/TaskGameEntryBtn`);
  await until(() => rows().length === 3);
  const open = async (row: number) => {
    tap(rows()[row]!.find('stateLayer/awardBtn')!);
    await until(offer);
    await pass(0.5);
  };
  await open(0);
  host.script.loads = 4;
  await watch(`${offer}/Node/videoBtn`);
  host.script.loads = 0;
  tap(`${offer}/CloseBtn`);
  await pass(0.5);
  await open(1);
  await until(prize);
  expect([text(prize), first!.task_status, second!.task_status, shown(offer)]).toEqual(['2元', 3, 2, true]);
  await pass(0.5);
  tap(`${reward}/gainButton`);
  await pass(0.5);
  tap(`${offer}/CloseBtn`);
  await pass(0.5);
  tap(`${tasks}/CloseBtn`);
  await pass(0.5);
});

test('the task window always lists all tasks in order', async () => {
  const known = [
    [1, 2, 5, '3'],
    [2, 3, 1, '1'],
    [1, 1, 10, '2'],
    [3, 1, 1, '4'],
    [0, 1, 3, '0'],
  ] as const;
  const more = Array.from({ length: 15 }, (_, i) => [3, 2, 10 + i, `${5 + i}`] as const);
  const list = [...known, ...more].map(([task_status, task_type, need_finish_num, desc]) => {
    return {
      task_id: 1,
      task_type,
      need_finish_num: `${need_finish_num}`,
      task_status: `${task_status}`,
      desc,
    };
  });
  for (const pause of [0.1, 0.5]) {
    server.answer(proto.AckTaskList, { data: { list } });
    tap(`${home}/TaskGameEntryBtn`);
    tap(`${home}/TaskGameEntryBtn`); // a double tap opens only one window
    await until(() => shown(tasks) && rows().length === list.length);
    expect(rowTexts().map(([words]) => Number(words))).toEqual(list.map((_, i) => i));
    expect(
      rowTexts()
        .slice(0, 5)
        .map(([, , state]) => state),
    ).toEqual([undefined, 'awardBtn', 'goBtn', 'goBtn', 'done']);
    await pass(0.5);
    tap(`${tasks}/CloseBtn`);
    expect(rows().length).toBe(list.length); // the rows stay until the window has faded out
    await pass(pause);
  }
  expect(rows().length).toBe(0);
});
