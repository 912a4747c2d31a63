/*
 * Builds complete HTML pages as strings, all through one template with a shared style. The two
 * legal texts are rendered once, when the module loads, while the help and download pages are
 * rendered on each call because they depend on an argument. The template inserts its arguments as
 * they are, so text from a link has to be escaped before it gets there.
 */
import { HIGHEST_STAKE } from './payout';

const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
/**
 * Replaces in a single pass, so the `&` of a new entity is not escaped again: `a<b` becomes
 * `a&lt;b`. Each character in the pattern needs an entry in `escapes`, otherwise it stays
 * unchanged.
 */
const escaped = (value: string) => value.replace(/[&<>"']/g, char => escapes[char] ?? char);

// The game may show these pages on a large screen, where they need a larger font.
const style = `
  html { font: clamp(16px, 3.6vw, 36px)/1.7 system-ui, sans-serif; overscroll-behavior: none }
  body { margin: 0; background: #fff8ea; color: #4a2c17 }
  header { padding: 1.6rem 1.25rem 1.4rem; color: #fff6e0; background: linear-gradient(#d8432f, #b5281d) }
  h1 { margin: 0; font-size: 1.5rem } header p { margin: .2rem 0 0; opacity: .85; font-size: .9rem }
  main { max-width: 40rem; margin: 0 auto; padding: .5rem 1.25rem 2.5rem }
  h2 { margin: 1.75rem 0 .4rem; font-size: 1.1rem; color: #a5371f } p { margin: 0 0 .6rem }
  details { margin: .75rem 0; padding: .75rem 1rem; border-radius: .75rem; background: #fff; box-shadow: 0 1px 4px #7a3b1226 }
  summary { font-weight: 600 } details p { margin: .5rem 0 0 }
  .button { display: block; width: 100%; margin: 1.75rem 0 0; padding: .9rem; border: 0; border-radius: 2rem; box-sizing: border-box;
    text-align: center; text-decoration: none; font: 600 1.1rem/1.4 system-ui, sans-serif; color: #fff;
    background: linear-gradient(#ffb52e, #f57a1f); box-shadow: 0 .25rem 0 #c25a10 }
  .button:active { transform: translateY(.25rem); box-shadow: none }`;

/**
 * All three arguments are inserted as HTML. The title appears twice, in the browser's title and in
 * the header.
 */
const page = (title: string, subtitle: string, body: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>${style}</style>
<header><h1>${title}</h1><p>${subtitle}</p></header>
<main>${body}</main>
</html>`;

/**
 * Sections appear in the order in which they are written, because objects keep the order of such
 * keys. A key that is a plain integer, such as `1`, would move to the front. The subtitle with the
 * date is shared by both legal texts.
 */
const article = (title: string, sections: Record<string, string>) =>
  page(
    title,
    '青禾斗地主 · 更新于2024年5月1日',
    Object.entries(sections)
      .map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`)
      .join(''),
  );

export const agreement = article('用户协议', {
  '一、关于本协议': '欢迎来到青禾斗地主。您登录游戏，即表示您已阅读并同意本协议；如不同意，请停止使用。',
  '二、账号': '账号仅供您本人使用，请勿转让、出借或出售。您可以随时在设置中注销账号，注销后数据无法恢复。',
  '三、公平游戏':
    '请勿使用外挂、串通或其他手段影响牌局。一经核实，我们会收回由此获得的奖励，并可能暂停账号。',
  '四、奖励与提现':
    '游戏奖励来自活动，不能购买，也不能在玩家之间转让。提现金额以提现页面显示的档位为准，到账时间以微信支付为准。',
  '五、未成年人': '本游戏适合16周岁以上的玩家。请合理安排时间，适度游戏。',
  '六、服务变更': '我们会不断改进游戏。活动规则如有调整，会提前在游戏内公告，已获得的奖励不受影响。',
  '七、联系我们': '有任何问题，请在设置的用户中心联系客服，我们会尽快答复。',
});

/**
 * The statement that names and ID numbers are not kept depends on checkRealName, which empties
 * both fields of the request. Keep the two in step.
 */
export const privacy = article('隐私政策', {
  '一、我们收集什么':
    '登录时，我们会收到您的微信昵称和头像；为保障账号安全，我们会收集设备型号、系统版本和设备标识。',
  '二、用来做什么': '这些信息只用于登录、发放奖励、防止作弊和排查故障，不会用于其他目的。',
  '三、实名信息': '姓名和身份证号只用于向主管部门的系统核验，核验后我们不保存。',
  '四、与谁共享':
    '观看视频广告时，广告服务方会收到设备标识；提现时，微信支付会收到收款信息。除此之外，我们不会向他人提供。',
  '五、保存多久': '账号存在期间保存；注销账号后立即删除，法律另有规定的除外。',
  '六、您的权利': '您可以查看、更正或删除自己的信息，也可以随时撤回同意。撤回后将无法继续登录游戏。',
});

/**
 * The keys have no question mark because `help` appends one. The amounts follow HIGHEST_STAKE: 16
 * for a farmer gives 32 for the landlord. The doubling rules are plain text and must be changed by
 * hand together with payout.
 */
const questions = {
  怎样成为地主: '发牌后三家依次叫分，叫分最高的玩家成为地主，拿走三张底牌并先出牌。叫两分立即成为地主。',
  怎样才算赢: '地主先出完牌，地主获胜；任何一位农民先出完牌，两位农民一起获胜。',
  倍数怎样计算: `每出一个炸弹或王炸，输赢翻一倍；春天和反春也翻一倍。农民一局最多输赢${HIGHEST_STAKE}元，地主${2 * HIGHEST_STAKE}元；输的钱不会超过余额。`,
  掉线了怎么办: '重新打开游戏即可回到牌桌。您不在时，系统会代您出牌。',
  提现多久到账: '一般几分钟内转入微信零钱。如超过24小时未到账，请联系客服。',
  '怎样关闭声音、震动和弹幕': '点击大厅右上角的设置，逐项打开或关闭。',
};

/** The help page. Its button sends `serviceCall` to the game, which then opens the customer-service chat. */
export const help = (serviceCall: string) =>
  page(
    '帮助中心',
    '常见问题，一看就懂',
    `${Object.entries(questions)
      .map(([question, answer]) => `<details><summary>${question}？</summary><p>${answer}</p></details>`)
      .join('')}<button class="button" onclick="parent.postMessage('${serviceCall}', '*')">联系客服</button>`,
  );

/** The download page for the Android application. `link` contains the package name and the channel name. */
export const download = (link: URLSearchParams) => {
  // Escapes after `get`, which has already decoded the query: `%3C` arrives as `<` and leaves as
  // `&lt;`. A missing parameter becomes an empty text.
  const part = (name: string) => escaped(link.get(name) ?? '');
  return page(
    '下载最新版本',
    '青禾斗地主',
    `<h2>安装包</h2><p>${part('package_name')}</p><h2>渠道</h2><p>${part('channel_name')}</p>
    <a class="button" href="/">在浏览器中打开</a>`,
  );
};
