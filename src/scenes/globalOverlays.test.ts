/*
 * Drives the overlays through the shared tips, loading and toast objects, and checks the results
 * with simulated touches on the stage. The setup boots a scene that contains `CanvasTips` and then
 * loads one that contains only a table, so each test also depends on the overlays surviving a
 * scene change. The table's full-size button shows whether a touch gets through.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Button, CanvasRoot, part, prefab, stage } from '../engine';
import { boot, drag, find, point, run, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { ILoadingBus, ITips, type ITipsParam, IToastBus } from '../toolkit';
import { CanvasTips } from './globalOverlays';

const table = prefab({
  name: 'Table',
  with: [part(CanvasRoot)],
  children: [{ name: 'Everywhere', fill: true, with: [part(Button)] }],
});
const tips = objectMgr.Single(ITips);
const toasts = () => find('CanvasTips/ToastViewEx').children;
const main = 'CanvasTips/AlertView/main';

beforeEach(async () => {
  await boot({ first: prefab({ children: [CanvasTips] }), second: prefab({ children: [table] }) }, 'first');
  await run(0.1);
  stage.load('second');
  await run(0.1);
});

test('dialogs and the loading overlay block touches, but toasts do not', async () => {
  const touched = vi.fn();
  find('Table/Everywhere').on('click', touched);
  tips.show({ content: '重新连接失败' });
  await run(0.3);
  expect(text(`${main}/contentSrc`)).toBe('重新连接失败');
  expect(() => tap('Table/Everywhere')).toThrow();
  tap(`${main}/buttons/sureBtnNode`);
  await run(0.3);

  const loading = objectMgr.Single(ILoadingBus);
  loading.Show({ msg: '正在登录中,请稍等!' });
  expect(text('CanvasTips/DisconnectLoading/View/tip')).toBe('正在登录中,请稍等!');
  expect(() => tap('Table/Everywhere')).toThrow();
  const { opacity } = find('CanvasTips/DisconnectLoading/View');
  await run(0.7);
  // The overlay already blocked the tap while its opacity was 0; only 0.7 seconds later is it
  // fully visible.
  expect([opacity, find('CanvasTips/DisconnectLoading/View').opacity]).toEqual([0, 255]);
  // With the earlier call this makes two `Show` calls, matched by two `Hide` calls, before the
  // table must react again.
  loading.Show();
  loading.Hide();
  loading.Hide();

  objectMgr.Single(IToastBus).Show('网络异常');
  tap('Table/Everywhere');
  expect(touched).toHaveBeenCalledTimes(1);
});

test('each message appears in a separate toast for two seconds', async () => {
  const bus = objectMgr.Single(IToastBus);
  const long = '很长的话'.repeat(10);
  bus.Show('一');
  bus.Show('');
  await run(1);
  bus.Show(long);
  await run(0.1);
  expect(toasts().map(item => text(item.find('Body/txt')!))).toEqual(['一', '', long]);
  // A toast is as wide as its text plus 80. The 40 characters of `long` would need 40 * 36 = 1440
  // units, so the expected 920 is a limit on the text width.
  expect(toasts().map(item => item.find('Body')!.width)).toEqual([36 + 80, 80, 920 + 80]);
  // The first two toasts are now 2.1 seconds old and gone, while the long one is 1.1 seconds old
  // and stays.
  await run(1);
  expect(toasts().length).toBe(1);
  await run(1);
  expect(toasts().length).toBe(0);
});

test('only one dialog is shown at a time', async () => {
  const said: string[] = [];
  const first: ITipsParam = {
    content: 'first',
    canCancel: true,
    confirmFunc: () => said.push('yes'),
    cancelFunc: () => said.push('no'),
  };
  tips.show(first);
  await run(0.1);
  // Repeats the request while its dialog is open. The single 'yes' in `said` at the end shows that
  // it does not have to be answered twice.
  tips.show(first);
  await run(0.3);
  tap(`${main}/buttons/sureBtnNode`);
  await run(0.1);
  // Arrives 0.1 seconds after the tap, so the closing of the old dialog must not hide the new one.
  tips.show({ content: 'while it closes', showSureBtn: false });
  await run(0.5);
  expect(shown(main)).toBe(true);
  expect([shown(`${main}/buttons/sureBtnNode`), shown(`${main}/buttons/concelNode`)]).toEqual([false, false]);
  expect(point(`${main}/contentSrc`)).toEqual(point(main)); // in the centre, as there are no buttons below

  tips.show({ content: 'leads to the next', confirmFunc: () => tips.show(first) });
  await run(0.3);
  tap(`${main}/buttons/sureBtnNode`);
  drag([point(`${main}/buttons/sureBtnNode`)]); // a double tap does not answer the next dialog, too
  await run(0.3);
  expect(text(`${main}/contentSrc`)).toBe('first');
  const captions = ['concelNode', 'sureBtnNode'].map(name => text(`${main}/buttons/${name}/Caption`));
  expect(captions).toEqual(['取消', '确定']);
  tap(`${main}/buttons/concelNode`);
  await run(0.3);
  expect(shown(main)).toBe(false);
  expect(said).toEqual(['yes', 'no']);
});

test('a dialog that is closing takes no taps', async () => {
  const said: string[] = [];
  tips.show({
    content: '重新连接失败',
    canCancel: true,
    confirmFunc: () => said.push('yes'),
    cancelFunc: () => said.push('no'),
  });
  await run(0.3);
  // At these points, the buttons are still under the finger while the dialog shrinks.
  const [yes, no] = ['sureBtnNode', 'concelNode'].map(name =>
    point(`${main}/buttons/${name}`, { x: 0, y: 45 }),
  );
  for (const button of [yes!, yes!, no!]) {
    drag([button]);
    await run(0.05);
  }
  // The second and third touches come 0.05 and 0.1 seconds after the first, and neither may call a
  // callback.
  expect(said).toEqual(['yes']);
});
