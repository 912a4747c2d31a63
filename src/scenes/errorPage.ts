/** What players read in place of the game. */
const notices = {
  noSettings: ['游戏暂时无法进入', '游戏设置文件缺失或有误，请稍后再试。'],
  noStart: ['游戏无法启动', '请更新浏览器后再试。'],
  goodbye: ['游戏已退出', '欢迎随时回来。'],
  notAgreed: ['游戏已退出', '同意《用户协议》和《隐私政策》后方可进入游戏。'],
} as const;

/** Says something where there is no game to say it, and offers to start anew. */
export function showNotice(notice: keyof typeof notices, detail = ''): void {
  const [title, text] = notices[notice];
  const page = document.createElement('div');
  page.style.cssText = `position: fixed; top: 0; left: 0; width: 100%; height: 100%; box-sizing: border-box;
    display: grid; align-content: center; justify-items: center;
    gap: 1.2em; padding: 2em; text-align: center; color: #fff3dc;
    font: clamp(16px, 4vw, 28px) system-ui, sans-serif; background: radial-gradient(circle at 50% 40%, #0f5a46, #0a3d33)`;
  const add = (tag: string, words: string, style: string) => {
    const part = document.createElement(tag);
    part.textContent = words;
    part.style.cssText = `margin: 0; max-width: 24em; ${style}`;
    page.append(part);
    return part;
  };
  add('h1', title, 'font-size: 1.6em');
  add('p', text, 'line-height: 1.6');
  if (detail) add('p', detail, 'font-size: 0.8em; opacity: 0.7; overflow-wrap: anywhere');
  add(
    'button',
    '重新进入',
    `padding: 0.7em 2.4em; border: 0; border-radius: 2em; font: inherit; font-weight: bold; color: #fff;
    background: linear-gradient(#ffb52e, #f57a1f); box-shadow: 0 4px #b8480c`,
  ).onclick = () => location.reload();
  document.body.replaceChildren(page);
}
