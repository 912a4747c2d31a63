import { storage } from '../account/updates/storage';

/** What players read in place of the game. */
const notices = {
  noLine: ['游戏暂时无法进入', '请检查网络，或稍后再试。'],
  noSettings: ['游戏暂时无法进入', '游戏设置文件缺失或有误，请稍后再试。'],
  noStart: ['游戏无法启动', '请更新浏览器后再试。'],
  goodbye: ['游戏已退出', '欢迎随时回来。'],
  notAgreed: ['游戏已退出', '同意《用户协议》和《隐私政策》后方可进入游戏。'],
} as const;

/** Says something where there is no game to say it, and offers to start anew. index.html has the looks. */
export function showNotice(notice: keyof typeof notices, detail = ''): void {
  const [title, text] = notices[notice];
  const page = document.createElement('div');
  page.className = 'notice';
  const add = (tag: string, words: string) => {
    const part = document.createElement(tag);
    part.textContent = words;
    page.append(part);
    return part;
  };
  add('h1', title);
  add('p', text);
  if (detail) add('small', detail);
  // Always through the installed game: it gives up an update that does not start.
  const { pathname, search } = location;
  add('button', '重新进入').onclick = () =>
    location.replace(pathname.replace(storage.running ?? '', '') + search);
  document.body.replaceChildren(page);
}
