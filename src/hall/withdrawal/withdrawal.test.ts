/*
 * Plays through the withdrawal page, its history and the banner by tapping nodes in the real hall,
 * while a test server answers, drops or pushes replies. The focus is on money: a tap must not
 * withdraw twice, a lost reply must not lead to an unintended second withdrawal, and late or
 * invalid replies must not open or change the page. One session serves all tests, so the account
 * is reset before each test, and a test closes the page that it has opened. Expected amounts are
 * in yuan, while the server counts in hundredths.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startButton } from '../../../tests/nodePaths';
import { isTurn } from '../../../tests/player';
import { account, asked, enterHall, pass, reconnect, server, until } from '../../../tests/world';
import { ToStr } from '../../connection';
import { Label, Sprite, store } from '../../engine';
import { drag, find, point, shown, tap, text } from '../../engine/drive';
import { IResLoader, objectMgr } from '../../framework';
import { ISdkEvent } from '../../host';
import { proto } from '../../protocol';
import { IToastBus } from '../../toolkit';
import { IMarquessProcesser } from '../marquees/interfaces';
import { OpenExtractBtnComp } from './entryButton';
import { ExtractLogView } from './history';
import { ExtractItemView } from './tiers';

const bar = 'GameCanvas_used/View/UI/MoneyView/OpenExtraBtn/Button';
const card = 'GameCanvas_used/View/Home/View/HomeMoneyView/cashNode/getMoneyBtn';
const anim = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim';
const page = `${anim}/Node/ExtractViewNew`;
const content = `${page}/extractScrollView/view/content`;
const withdraw = `${content}/ExtractButton`;
const success = `${page}/toastNode`;
const banner = 'GameCanvas_used/View/UI/WithdrawBarrageView/View';
const log = 'HallCanvas-used/ExtractLogPop/PopUpView/View/Anim';

/**
 * Looked up at each call, because a reply can replace the rows.
 */
const tiers = () => find(`${content}/ExtractScrollViewNew/contentscroll`).getAllBelow(ExtractItemView);
/** Returns the displayed amounts, with the selected amount in brackets. */
const amounts = () =>
  tiers().map(({ node, amountTxt }) =>
    shown(node.find('selected')!) ? `[${amountTxt.text}]` : amountTxt.text,
  );
/**
 * Finds a tier by its exact label and throws if it is not on offer.
 */
const tier = (amount: string) => tiers().find(({ amountTxt }) => amountTxt.text === amount)!.node;
const notice = () => text(`${content}/notice/Scroll/descRichText`);
/** The amount that the player has to reach for the next withdrawal. */
const target = 'GameCanvas_used/View/UI/WithdrawProcess/View/popTip/targetTxt';
const announced = () => text(`${banner}/Lines/News/moneyTxt`);
/** How much of the progress bar for the selected tier is filled. */
const progress = () => find(`${content}/info/bar/Fill`).get(Sprite)?.filled;
/**
 * Installed once for all tests and emptied before each, so that a test sees only its own messages.
 */
const toasts = vi.spyOn(objectMgr.Single(IToastBus), 'Show');

async function open(button = bar): Promise<void> {
  tap(button);
  await pass(0.7);
}

async function close(): Promise<void> {
  tap(`${anim}/CloseBtn`);
  await pass(0.6); // the game ignores double taps
}

const avatars = vi.spyOn(objectMgr.Single(IResLoader), 'downLoadSprite');
const marquee = vi.spyOn(objectMgr.Single(IMarquessProcesser), 'addMarquessData');

beforeAll(async () => {
  store.set('guide_isOpenExtract', '1');
  await enterHall();
  await pass(1);
});

beforeEach(() => {
  // Each test starts with 100.5 yuan and no withdrawals. The tier of 0.3 yuan, which disappears
  // after one withdrawal, is thus on offer again.
  Object.assign(server.accounts[0]!, { cash: 10050, withdrawals: [] });
  toasts.mockClear();
});

test('the notice does not cover the tiers in the first frame of the page', async () => {
  tap(bar);
  // Advances frame by frame to stop at the first one that shows the page. A longer step could skip
  // a wrong layout that lasts for a single frame.
  while (!shown(page)) await pass(1 / 60);
  const [lowest, heading] = [tier('888'), find(`${content}/notice`)];
  // Values of y grow upwards, so the lower edge of the last tier must lie above the upper edge of
  // the notice.
  expect(point(lowest).y - lowest.height / 2).toBeGreaterThan(point(heading).y + heading.height / 2);
  await pass(0.7);
  await close();
});

test.each([
  ['upper bar', bar],
  ['home card', card],
  ['gold ingots', 'GameCanvas_used/View/Home/View/GoldView/OpenExtraBtn/Button'],
])('the withdrawal page opens from the %s', async (_, button) => {
  tap(button);
  await until(page);
  expect(notice()).toBe('提现金额将转入您的微信零钱\n到账可能有延迟，请耐心等待');
  expect(amounts()).toEqual(['[0.3]', '1', '10', '100', '300', '888']);
  // Gives false for a tier whose badge is hidden, and otherwise the text of the badge.
  const badges = tiers().map(({ limitTxt }) => limitTxt.node.shown && limitTxt.text);
  expect(badges).toEqual(['新人专享', '限提3次', false, false, false, false]);
  await pass(0.7);
  expect(avatars).toHaveBeenCalledWith(
    find(`${content}/header/Portrait/Round/head`).get(Sprite),
    expect.stringContaining('/avatar/'),
  );
  expect(text(`${content}/header/countLab`)).toBe('100.5元');
  expect(text(`${content}/header/IdLab`)).toBe('ID: 10000001');
  expect(text(`${content}/header/level/lab`)).toBe('3级');
  expect(text(target)).toBe('300元');
  await close();
  expect(shown(page)).toBe(false);
});

test('until the success message has disappeared, further taps neither withdraw nor select an amount', async () => {
  const reports = vi.spyOn(objectMgr.Single(ISdkEvent), 'cashOut');
  await open();
  // The points are fixed before the first tap. The tier of 0.3 yuan disappears once the reply is
  // in, and looking it up again would fail.
  const places = [withdraw, tier('0.3'), tier('10'), `${content}/header/ExtrectLogBtn`].map(node =>
    point(node),
  );
  const tapAll = () => {
    for (const place of places) drag([place]);
  };
  tap(withdraw);
  // These taps come before the reply, when only the pending request keeps the page covered.
  tapAll();
  await pass(0.1);
  expect(marquee).toHaveBeenCalledWith({ head: '', desc: `${account().nickname}成功提现0.3元` });
  expect(text(`${banner}/Lines/More/descTxt`)).toBe('红包提现0.3元，微信打款已到账');
  // Checks the opacity because the message still covers the page while it fades out. The taps are
  // repeated every 0.05 s up to that moment.
  while (find(success).opacity > 0) {
    tapAll();
    await pass(0.05);
  }
  // 10050 - 30 = 10020 hundredths and a single report prove that only one withdrawal was made. The
  // history has not opened either, although its button was among the tapped places.
  expect([server.accounts[0]!.cash, reports.mock.calls, shown(log)]).toEqual([
    10020,
    [['0.3', 0, '']],
    false,
  ]);
  expect(text(`${content}/header/countLab`)).toBe('100.2元');
  expect(text('GameCanvas_used/View/UI/MoneyView/txt')).toBe('100.20元');
  // The used-up tier has left the list. Since the success was confirmed, the first remaining tier
  // is selected in its place.
  expect(amounts()).toEqual(['[1]', '10', '100', '300', '888']);
  await pass(0.5);
  expect([shown(success), shown(banner)]).toEqual([false, false]);
  tap(tier('10'));
  tap(withdraw);
  await pass(3.5);
  // The tier of 10 yuan is still on offer after its withdrawal, so it stays selected.
  expect(amounts()).toEqual(['1', '[10]', '100', '300', '888']);
  await close();
});

// In all three cases the server has paid, but the player sees no success message. The wait of 16 s
// is long enough for the game to give up on the reply.
test.each([
  ['cannot be read', { json: '{' }, () => pass(0.1)],
  ['is lost', 'drop' as const, () => pass(16)],
  ['is lost with the connection', 'drop' as const, reconnect],
])('if the reply to a withdrawal %s, the player has to choose the next amount', async (_, reply, recover) => {
  vi.spyOn(console, 'error').mockReturnValueOnce();
  await open();
  server.answer(proto.AckRecordExtract, reply);
  tap(withdraw);
  await recover();
  // This second tap must have no effect, because the refresh has left no tier selected.
  tap(withdraw);
  await pass(0.1);
  // The balance has dropped by 0.3 yuan only once. No amount is in brackets, because the payment
  // is still unconfirmed and its tier is no longer on offer.
  expect([text(`${content}/header/countLab`), amounts()]).toEqual([
    '100.2元',
    ['1', '10', '100', '300', '888'],
  ]);
  // An explicit choice makes withdrawals possible again.
  tap(tier('10'));
  tap(withdraw);
  await pass(0.1);
  expect(announced()).toBe('10');
  await close();
});

test('a refusal keeps the selected tier', async () => {
  await open();
  tap(tier('300'));
  // The progress comes as a percentage, here 33, and is divided by 100 to fill the bar.
  expect([text(`${content}/info/descTxt`), progress()]).toEqual([
    expect.stringContaining('满300元可提现'),
    0.33,
  ]);
  tap(withdraw);
  await pass(0.1);
  // A refusal also requests the tiers again. The tier of 300 yuan is still among them, and keeping
  // it takes precedence over the rule for unconfirmed payments.
  expect(amounts()).toEqual(['0.3', '1', '10', '100', '[300]', '888']);
  expect(toasts.mock.calls).toEqual([['余额不足']]);
  tap(tier('10'));
  expect(amounts()).toContain('[10]');
  await close();
});

test('the selected tier stays selected if the server removes a lower tier', async () => {
  await open();
  // Pushes a list that nobody has asked for, so the open page is updated without starting again
  // from the default tier.
  const update = (...yuan: number[]) => {
    const extract_list = yuan.map(amount => ({ amount: 100 * amount, extract_id: `${amount}` }));
    server.push(proto.AckExtractDashboard, {
      jsonResp: { code: 0, message: '', data: { extract_cash: { extract_list } } },
    });
    return pass(0.1);
  };
  await update(1, 10, 300);
  tap(tier('10'));
  // The tier of 10 yuan moves from the second place to the first. Only its `extract_id` still
  // identifies it.
  await update(10, 300);
  expect(amounts()).toEqual(['[10]', '300']);
  await close();
});

test('a closed withdrawal page stays closed when a late reply updates its tiers', async () => {
  await open();
  server.answer(proto.AckRecordExtract, 'drop');
  tap(withdraw);
  await pass(0.1);
  await close();
  // After this wait the game gives up on the reply and requests the tiers again, now with the page
  // closed.
  await pass(16);
  // The list was updated all the same: 0.3 is gone because the server has paid, and 1 is not
  // selected.
  expect([shown(page), amounts()[0]]).toEqual([false, '1']);
});

test.each([
  [
    'started a round',
    async () => {
      // The player's own seat bids first, so the round soon reaches the player's turn.
      server.set({ seat: 0, firstBidder: 0 });
      tap(startButton);
      await until(isTurn);
    },
  ],
  ['logged in again', reconnect],
  ['opened and closed it with another tap', () => open().then(close)],
])('a late reply does not open the withdrawal page if the player has %s', async (_, act) => {
  // Without a reply the page stays awaited, until one of the actions in the table ends the wait.
  server.answer(proto.AckExtractDashboard, 'drop');
  tap(bar);
  await pass(0.1);
  await act();
  // The content does not matter: the dealer opens an awaited page before it reads the reply.
  server.push(proto.AckExtractDashboard, { jsonResp: '' });
  await pass(0.1);
  expect(shown(page)).toBe(false);
  // The abandoned request must not keep a new tap from opening the page.
  await open();
  expect(shown(page)).toBe(true);
  await close();
  // Ends the round that the first case has started, so that the next case begins in the hall
  // again.
  server.dropTable();
  await reconnect();
});

test('the withdrawal history lists paid, pending and failed withdrawals', async () => {
  await open();
  // Months count from 0, so 4 is May.
  const time = new Date(2024, 4, 1, 12);
  server.accounts[0]!.withdrawals = [
    { amount: 150, time, status: 1, tip: '' },
    { amount: 100, time, status: 0, tip: '' },
    { amount: 100, time, status: 2, tip: '微信未实名' },
  ];
  tap(`${content}/header/ExtrectLogBtn`);
  await pass(0.3);
  expect(find(anim).opacity).toBe(255); // the page stays visible behind the history
  const rows = find(`${log}/Node/logList/content`).getAllBelow(ExtractLogView);
  // Collects only the visible texts of each row. The comparison below leaves out the first of
  // them.
  const words = rows.map(({ node }) =>
    node.getAllBelow(Label).filter(label => label.node.shown && label.text),
  );
  expect(words.map(labels => labels.map(label => label.text).slice(1))).toEqual([
    ['2024-05-01 12:00', '+1.5', '元', '提现成功'],
    ['2024-05-01 12:00', '提现审核中'],
    ['2024-05-01 12:00', '微信未实名', '提现失败'],
  ]);
  // The row with a reason for the failure is taller than the others.
  expect(rows.map(({ node }) => node.height)).toEqual([160, 160, 200]);
  // A pending withdrawal shares its icon with a failed one.
  expect(rows.map(({ sucIcon, failIcon }) => [sucIcon.shown, failIcon.shown])).toEqual([
    [true, false],
    [false, true],
    [false, true],
  ]);
  expect(shown(`${log}/Node/emptyTip`)).toBe(false);
  tap(`${log}/CloseBtn`);
  // The history has just shown three rows, so this also checks that old rows are removed.
  server.accounts[0]!.withdrawals = [];
  tap(`${content}/header/ExtrectLogBtn`);
  await pass(0.3);
  expect(find(`${log}/Node/logList/content`).children).toHaveLength(0);
  expect(shown(`${log}/Node/emptyTip`)).toBe(true);
  tap(`${log}/CloseBtn`);
  await close();
});

test('a late reply does not open the withdrawal history if the player has closed the withdrawal page', async () => {
  await open();
  // The request is sent but remains unanswered, so the reply pushed below arrives after the page
  // was closed.
  server.answer(proto.AckExtractRecords, 'drop');
  tap(`${content}/header/ExtrectLogBtn`);
  await pass(0.1);
  await close();
  server.push(proto.AckExtractRecords, { jsonResp: '' });
  await pass(0.3);
  expect(shown(log)).toBe(false);
});

/**
 * A tier of 0.3 yuan with `count` withdrawals left. It has no `display_content`, so no badge may
 * appear.
 */
const offer = (count: number | string, limit_count: number | string = 1) => ({
  amount: 30,
  count,
  limit_count,
  extract_id: '1',
});

// In the first case two tiers are used up, the third has no limit and becomes the selected one. In
// the second case the button's id of 0 asks for the first tier of the full list, which is hidden.
// In the last case the numbers must be converted before the filter: the text '0' is not equal to
// the number 0, and the used-up tier would stay visible.
test.each([
  ['the first visible tier is selected', 1, [offer(0), offer(0), offer(0, 0), offer(2)], ['[0.3]', '0.3']],
  ['no tier is selected if the first tier in the list is hidden', 0, [offer(0), offer(1)], ['0.3']],
  ['no tier is visible', 1, [offer(0)], []],
  ['strings are accepted as numbers', 1, [offer('0'), offer('0', '0')], ['[0.3]']],
])('the withdrawal page hides used-up tiers: %s', async (_, extractBtnId, extract_list, shows) => {
  // Changes the button itself, so the value of the last case, 1, also applies to the tests below.
  Object.assign(find(bar).get(OpenExtractBtnComp)!, { extractBtnId });
  server.answer(proto.AckExtractDashboard, { data: { extract_cash: { extract_list } } });
  await open();
  expect(amounts()).toEqual(shows);
  expect(tiers().some(({ limitTxtBg }) => limitTxtBg.shown)).toBe(false);
  // Forgets the requests for opening the page, so that only the tap on the withdrawal button
  // counts.
  server.frames.length = 0;
  tap(withdraw);
  await pass(0.1);
  // Without a selected tier the tap sends nothing.
  expect(asked(proto.ReqRecordExtract)).toHaveLength(shows[0] === '[0.3]' ? 1 : 0);
  await close();
});

test('withdrawal replies may contain numbers as strings, and null for empty values', async () => {
  // A number stands where the badge has a text, and the description is null.
  const odd = { ...offer(1), display_content: 3, desc: null };
  // Each row holds the id and type as the server sends them, then the texts expected in the
  // request: the number 5 becomes '5', and null becomes an empty text.
  for (const [extract_id, extract_type, ...texts] of [
    [5, 7, '5', '7'],
    ['a', null, 'a', ''],
  ]) {
    const extract_list = [{ ...odd, extract_id, extract_type }];
    server.answer(proto.AckExtractDashboard, { data: { notice: null, extract_cash: { extract_list } } });
    await open();
    server.frames.length = 0;
    tap(withdraw);
    await pass(0.1);
    const [request] = asked(proto.ReqRecordExtract);
    expect([request?.extract_id, request?.extract_type].map(ToStr)).toEqual(texts);
    await close();
  }
  // A list of null opens an empty page and is not treated as a refusal. Line breaks in the notice
  // arrive as tags.
  server.answer(proto.AckExtractDashboard, {
    data: { notice: '甲<br/>乙<br/>丙', extract_cash: { extract_list: null } },
  });
  await open();
  expect([amounts(), notice()]).toEqual([[], '甲\n乙\n丙']);
  // First one record with its numbers as strings, then null, which must count as an empty history
  // and remove the earlier row.
  for (const records of [[{ amount: '30', status: '1', extract_time: 7, tip: null }], null]) {
    server.push(proto.AckExtractRecords, { jsonResp: JSON.stringify({ code: 0, data: { records } }) });
    await pass(0.3);
    expect(shown(`${log}/Node/emptyTip`)).toBe(!records);
    const amounts = find(`${log}/Node/logList/content`).getAllBelow(ExtractLogView);
    expect(amounts.map(row => row.extractAmountTxt.text)).toEqual(records ? ['+0.3'] : []);
  }
  tap(`${log}/CloseBtn`);

  const balance = `${content}/header/countLab`;
  // The second reply contains neither balance nor target. The balance must stay at 12.34 yuan
  // instead of falling to 0.
  for (const extract_cash of [{ cash_balance: '1234', cash_target: '3000' }, {}]) {
    server.push(proto.AckExtractTarget, { jsonResp: JSON.stringify({ code: 0, data: { extract_cash } }) });
    await pass(0.1);
    expect(text(balance)).toBe('12.34元');
    if ('cash_target' in extract_cash) expect(text(target)).toBe('30元');
  }
  await close();
});

// The first two replies cannot be read and lead to the general message, while the third is a
// proper refusal whose own message is shown.
test.each(['', '{', '{"code":1,"message":"稍后再试"}'])(
  'the invalid reply "%s" does not change the withdrawal page',
  async json => {
    const errors = vi.spyOn(console, 'error').mockReturnValue();
    const warnings = vi.spyOn(console, 'warn').mockReturnValue();
    await open();
    const before = amounts();
    const replies = [
      proto.AckRecordExtract,
      proto.AckExtractTarget,
      proto.AckExtractRecords,
      proto.AckExtractDashboard,
      proto.AckExtractNotice,
    ];
    // The player has asked for none of these replies, so the one with the tiers must fail without
    // a message.
    for (const reply of replies) server.push(reply, { jsonResp: json });
    await pass(0.7);
    expect(amounts()).toEqual(before);
    expect(text(`${content}/header/countLab`)).toBe('100.5元');
    // the replies to the two requests that only a touch can cause
    const told = [json.includes('稍后') ? '稍后再试' : '网络异常，请稍后再试'];
    expect(toasts.mock.calls).toEqual([told, told]);
    expect(errors.mock.calls.map(([text]) => text)).toContain('提现目标返回问题');
    expect(shown(`${log}/Node/emptyTip`)).toBe(false); // the player may have made withdrawals
    tap(`${log}/CloseBtn`);
    await close();
    // Now the player is waiting for the page, so the same reply leads to a third message.
    server.answer(proto.AckExtractDashboard, { json });
    await open();
    expect(toasts.mock.calls).toEqual([told, told, told]);
    errors.mockRestore();
    warnings.mockRestore();
    await close();
  },
);
