import { objectMgr } from '../framework';
import { ISdkLogin } from '../host';

/**
 * Texts that replace the default texts in index.html. Each notice lists its texts by HTML element: `h1`, `p`
 * or `a`.
 */
const notices = {
  noConnection: {},
  noSettings: { p: '游戏设置文件缺失或有误，请稍后再试。' },
  noStart: { h1: '游戏无法启动', p: '请重新进入。如果仍然无法启动，请更新浏览器。' },
  noPicture: {
    h1: '画面暂时无法显示',
    p: '手机的图形系统出了故障，一般两分钟内会自动恢复。您也可以完全关闭游戏再重新打开。如果仍然没有画面，请重启手机或更新浏览器。',
    a: '',
  },
  goodbye: { h1: '游戏已退出', p: '欢迎随时回来。' },
  notAgreed: { h1: '游戏已退出', p: '同意《用户协议》和《隐私政策》后方可进入游戏。' },
};

/** Covers the game with a copy of the notice in index.html. Returns a function that removes the copy. */
export function showNotice(notice: keyof typeof notices, detail = ''): () => void {
  const page = document.querySelector('.notice')!.cloneNode(true) as HTMLElement;
  for (const [part, words] of Object.entries({ ...notices[notice], small: detail }))
    page.querySelector(part)!.textContent = words;
  page.hidden = false;
  document.body.append(page);
  // The host application covers the page until the game calls `HideLoading`.
  try {
    objectMgr.Single(ISdkLogin).HideLoading();
  } catch (error) {
    console.error(error);
  }
  return () => page.remove();
}
