import { expect, test, vi } from 'vitest';
import '../../registration';
import { settings } from '../../connection';
import { app, prefab, stage } from '../../engine';
import { boot, run, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { FakeHost } from '../../host/fakeHost';
import { hotupdate } from '../../scenes/hotupdate';
import { HotUpdate } from './hotUpdate';
import { startAttempts } from './startAttempts';
import { storage } from './storage';

const alert = 'Canvas/alertView';

test('an updated game that reaches its first scene resets the count of failed starts', async () => {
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
  ['', '', 'not newer', 'login'],
  ['1.2.3.4', '1.2.3', 'newer', 'login'],
  ['1.2.3.4', '1.2.3.4', 'not newer', 'login'],
  ['1.2.3.4', '1.2.3.5', 'newer', 'download'],
  ['1.2.3.4', '1.3.4.4', 'newer', 'download'],
  ['1.2.3.4', '1.3.3.4', 'newer', '当前版本不是最新版本，是否进行更新？', 'login'],
  ['1.2.3.4', '2.2.3.4', 'newer', '请下载新包，跳过更新无法继续游戏', 'end'],
  ['1.2.3.4', '2.2.4.4', 'newer', '请下载新包，跳过更新无法继续游戏', 'end'],
  ['1.9.9.9', '2.0.0.0', 'newer', '请下载新包，跳过更新无法继续游戏', 'end'],
  ['1.2.3.4', '1.2.4.4', 'error', 'login'],
  ['1.2.3.4', '1.3.3.4', 'error', '强制更新版本，不能跳过', 'end'],
])(
  'installed version "%s", server version "%s", check result "%s": the outcome is "%s"',
  async (installed, offered, result, expected, second?: string) => {
    settings.updateUrl = 'https://update';
    const end = vi.spyOn(app, 'end').mockImplementation(() => {});
    const page = vi.fn();
    vi.stubGlobal('open', page);
    const download = vi.spyOn(HotUpdate.prototype, 'hotUpdate').mockReset();
    vi.spyOn(HotUpdate.prototype, 'initStart').mockImplementation(function (this: HotUpdate) {
      this.checkHandler?.(result === 'newer', result === 'error', installed, offered, 100);
    });
    new FakeHost();
    // There is no manifest for the channel "unknown".
    const [given, channel] = result === 'error' ? ['unknown', 'other'] : ['vivo', 'vivo'];
    vi.spyOn(objectMgr.Single(ISdkLogin), 'GetChannelName').mockReturnValue(given!);
    await boot({ hotupdate, loadingScene: prefab({}) }, 'hotupdate');
    await run(0.1);
    const outcome = () => {
      if (stage.sceneName === 'loadingScene') return 'login';
      if (shown(alert)) return text(`${alert}/frame/content`);
      return download.mock.calls.length > 0 ? 'download' : 'end';
    };
    expect(outcome()).toBe(expected);
    if (expected === 'download') {
      const update = download.mock.contexts[0] as HotUpdate;
      update.progressHandler?.({ downloadedBytes: 25, totalBytes: 100, percent: '25.00' });
      expect([text('Canvas/info'), text('Canvas/Loading/progressNum')]).toEqual(['资源更新中...', '25%']);
    }
    if (!second) return;
    tap(`${alert}/frame/updateBtn`);
    expect(page).toHaveBeenLastCalledWith(
      `https://update/newest?package_name=com.ovem.melpa&channel_name=${channel}`,
      '_blank',
      'noopener',
    );
    expect(shown(alert)).toBe(true);
    end.mockClear();
    tap(`${alert}/frame/jumpBtn`);
    await run(0.1);
    expect([outcome(), end.mock.calls.length]).toEqual([second, second === 'end' ? 1 : 0]);
  },
);
