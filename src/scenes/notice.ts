/** The texts of each notice. Elements that are missing here keep their text from index.html. */
const notices = {
  noConnection: {},
  noSettings: { p: '游戏设置文件缺失或有误，请稍后再试。' },
  noStart: { h1: '游戏无法启动', p: '请更新浏览器后再试。' },
  goodbye: { h1: '游戏已退出', p: '欢迎随时回来。' },
  notAgreed: { h1: '游戏已退出', p: '同意《用户协议》和《隐私政策》后方可进入游戏。' },
};

/** Replaces the game with the notice in index.html. */
export function showNotice(notice: keyof typeof notices, detail = ''): void {
  const page = document.querySelector<HTMLElement>('.notice')!;
  for (const [part, words] of Object.entries({ ...notices[notice], small: detail }))
    page.querySelector(part)!.textContent = words;
  page.hidden = false;
  document.body.replaceChildren(page);
}
