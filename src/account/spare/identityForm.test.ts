/*
 * Boots a scene that contains just the demonstration of the spare identity form and works through
 * it by taps, once up to a valid submission and once up to quitting. Each test boots its own
 * scene, so they don't depend on each other.
 */
import { expect, test, vi } from 'vitest';
import { app, EditBox, prefab } from '../../engine';
import { boot, find, run, shown, tap, text } from '../../engine/drive';
import { IdentityFormShow } from '../../scenes/spare/identityForm';

const view = 'ZendleView/view';

test('the identity form is accepted only after the player has corrected all errors', async () => {
  await boot({ form: prefab({ children: [IdentityFormShow] }) }, 'form');
  // The hint appears after 0.25 seconds and the form after 0.5, so two waits of 0.3 pass them one
  // by one.
  await run(0.3);
  expect(text('ZendleView/toast/view/Text')).toBe('您的账号没有进行实名认证，\n请完成实名认证后重试');
  await run(0.3);
  // The order matches that of the form's checks. Each submission reports only the first failure,
  // so fixing one reveals the next.
  const steps: [error: string, fix: () => void][] = [
    ['请勾选实名认证许可及服务协议', () => tap(`${view}/isAgreeToggle`)],
    ['请输入正确姓名', () => type('Name/nameInput', '王小二')],
    ['请输入正确的身份证号', () => type('Number/identityInput', '110101199003077774')],
  ];
  for (const [error, fix] of steps) {
    tap(`${view}/submit`);
    expect(text('ZendleView/toast/view/Text')).toBe(error);
    fix();
  }
  tap(`${view}/submit`);
  expect([shown(view), shown('ZendleView/success')]).toEqual([false, true]);
  await run(1.1);
  expect(shown('ZendleView/toast/view')).toBe(false);
});

test('the player can quit the game after closing the identity form', async () => {
  const end = vi.spyOn(app, 'end').mockReturnValue();
  await boot({ form: prefab({ children: [IdentityFormShow] }) }, 'form');
  await run(0.6);
  tap(`${view}/closeBtn`);
  tap('ZendleView/farewell/quitBtn');
  expect(end).toHaveBeenCalledTimes(1);
});

function type(field: string, input: string): void {
  find(`${view}/${field}`).get(EditBox)!.text = input;
}
