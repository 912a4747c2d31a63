import { expect, test, vi } from 'vitest';
import '../../registration';
import { settings } from '../../connection';
import { app, prefab, stage } from '../../engine';
import { boot, run, shown, tap, text } from '../../engine/drive';
import { hotupdate } from '../../scenes/hotupdate';
import { HotUpdate } from './hotUpdate';
import { startAttempts } from './startAttempts';
import { storage } from './storage';

const alert = 'Canvas/alertView';

test('the failed starts of an update are forgotten when it reaches its first scene', async () => {
  const folder = 'myapp-remote-asset/1.2.3.5/';
  storage.running = folder;
  for (const _ of [1, 2, 3]) startAttempts.count(folder);
  expect(startAttempts.areExhausted(folder)).toBe(true);
  await boot({ hotupdate, loadingScene: prefab({}) }, 'hotupdate');
  await run(0.1);
  storage.running = undefined;
  expect(startAttempts.areExhausted(folder)).toBe(false);
});

test.each([
  ['', '', false, 'login'],
  ['1.2.3.4', '1.2.3', true, 'login'],
  ['1.2.3.4', '1.2.3.4', false, 'login'],
  ['1.2.3.4', '1.2.3.5', true, 'download'],
  ['1.2.3.4', '1.3.4.4', true, 'download'],
  ['1.2.3.4', '1.3.3.4', true, '当前版本不是最新版本，是否进行更新？', 'login'],
  ['1.2.3.4', '2.2.3.4', true, '请下载新包，跳过更新无法继续游戏', 'end'],
  ['1.2.3.4', '2.2.4.4', true, '请下载新包，跳过更新无法继续游戏', 'end'],
  ['1.2.3.4', '1.2.4.4', 'error', 'login'],
  ['1.2.3.4', '1.3.3.4', 'error', '强制更新版本，不能跳过', 'end'],
])(
  'with version "%s" installed and "%s" on the server (newer: %s), the game shows "%s"',
  async (installed, offered, isNew, expected, second?: string) => {
    settings.updateUrl = 'https://update';
    const end = vi.spyOn(app, 'end').mockImplementation(() => {});
    const page = vi.spyOn(app, 'open').mockImplementation(() => {});
    const download = vi.spyOn(HotUpdate.prototype, 'hotUpdate').mockReset();
    vi.spyOn(HotUpdate.prototype, 'initStart').mockImplementation(function (this: HotUpdate) {
      this.checkHandler?.(isNew === true, isNew === 'error', installed, offered, 100);
    });
    await boot({ hotupdate, loadingScene: prefab({}) }, 'hotupdate');
    await run(0.1);
    const outcome = () => {
      if (stage.sceneName === 'loadingScene') return 'login';
      if (shown(alert)) return text(`${alert}/frame/content`);
      return download.mock.calls.length > 0 ? 'download' : 'end';
    };
    expect(outcome()).toBe(expected);
    if (!second) return;
    tap(`${alert}/frame/updateBtn`);
    expect(page).toHaveBeenLastCalledWith(
      'https://update/newest?package_name=com.ovem.melpa&channel_name=other',
    );
    expect(shown(alert)).toBe(true);
    end.mockClear();
    tap(`${alert}/frame/jumpBtn`);
    await run(0.1);
    expect([outcome(), end.mock.calls.length]).toEqual([second, second === 'end' ? 1 : 0]);
  },
);
