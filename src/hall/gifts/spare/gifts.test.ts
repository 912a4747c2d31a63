/*
 * Builds simple windows and entry buttons for five gifts, adds them to the main scene and drives
 * them by taps, server answers and direct calls to the buses. The checks read label texts, node
 * visibility, toasts and the requests that reached the server. The hall is entered once and
 * shared, so timers, models and open windows carry over from one test to the next. Only the
 * recorded server frames and toast calls are cleared before each test.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { reward } from '../../../../tests/nodePaths';
import { asked, enterHall, pass, server, until } from '../../../../tests/world';
import { ToStr } from '../../../connection';
import {
  Button,
  ClipPlayer,
  call,
  Label,
  type NodeData,
  type Part,
  part,
  prefab,
  ref,
  Sprite,
  use,
} from '../../../engine';
import { find, shown, tap, text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { proto } from '../../../protocol';
import { scenes } from '../../../scenes';
import { IGameingBus } from '../../../table/round/interfaces';
import {
  ActivableView,
  ButtonAniStateComp,
  IPopUpBus,
  IToastBus,
  PopupOf,
  type PopupType,
} from '../../../toolkit';
import { AAdFinish } from '../../rewards/interfaces';
import { AdButtonView } from '../../rewards/videoButton';
import { IFinishDialogBus } from '../../settlement/interfaces';
import {
  CardRecorderPopView,
  DailyPopView,
  DiamondVideoPop,
  FreeRedEnvelopePopView,
  ICardRecorderBus,
  LuckyRedPacketPopView,
} from '../interfaces';
import { DiamondVideoFinish, DiamondVideoView, LuckyRedPacketFinish, LuckyRedPacketView } from './afterRound';
import { CardRecorderAdFinish, CardRecorderBtnComp, CardRecorderView } from './cardCounters';
import { DailyAdFinish, DailyBtnComp, DailyView } from './daily';
import {
  FreeRedEntryBtn,
  FreeRedEnvelopeFinish,
  FreeRedEnvelopeView,
  FreeRedUICountDown,
  RedCountDownView,
} from './freeEnvelope';
import {
  IcdBus,
  IDiamondVideoBus,
  IFreeRedEnvelopePop,
  ILuckyRedPacketBus,
  IRedCountDownBus,
} from './interfaces';

// No scene has windows for these gifts yet, so the tests build simple windows.

const size = [100, 100] as const;
const label = (name: string): NodeData => ({ name, with: [part(Label)] });

/**
 * The outer node carries the popup parts, while the hidden View child holds the gift's own view
 * component. The last child is always named video. Its name matters because the view's refs, the
 * tests' paths and words() all look it up.
 */
const popUp = (name: string, type: PopupType, view: Part, video: Part[], children: NodeData[]) =>
  prefab({
    name,
    pos: [540, 960],
    with: [part(ActivableView, { viewNode: ref('View') }), part(PopupOf, { type })],
    children: [
      prefab({
        name: 'View',
        active: false,
        with: [view],
        children: [...children, { name: 'video', size, with: [part(Sprite), part(Button), ...video] }],
      }),
    ],
  });

/**
 * Shared by the Counters and Daily windows. The refs go by name, so a window that uses these
 * fields needs children named times and video.
 */
const daily = {
  timesTxt: ref('times', Label),
  adBtn: ref('video', Button),
  adBtnSprites: [ref('video', Sprite)],
};
/**
 * Placed on the video node next to the gift's own AAdFinish part, so that one tap can lead from
 * the video to the claim.
 */
const video = part(AdButtonView);

/**
 * The first argument is the node name that the tests use in their paths, and the order of the
 * labels is the order in which words() returns their texts. Reordering the labels of a window
 * therefore breaks the expected arrays.
 */
const windows = [
  popUp(
    'Counters',
    CardRecorderPopView,
    part(CardRecorderView, { ...daily, itemNumTxt: ref('offer', Label) }),
    [video, part(CardRecorderAdFinish)],
    [label('times'), label('offer')],
  ),
  popUp('Daily', DailyPopView, part(DailyView, daily), [video, part(DailyAdFinish)], [label('times')]),
  popUp(
    'Free',
    FreeRedEnvelopePopView,
    part(FreeRedEnvelopeView, {
      cdTxt: ref('times', Label),
      rewardTxt: ref('offer', Label),
      ownedMoneyTxt: ref('owned', Label),
      getRewardBtn: ref('video', Button),
      getRewardSprite: ref('video', Sprite),
    }),
    [video, part(FreeRedEnvelopeFinish)],
    [label('times'), label('offer'), label('owned')],
  ),
  popUp(
    'Lucky',
    LuckyRedPacketPopView,
    part(LuckyRedPacketView, { maxRewardTxt: ref('offer', Label), ownedMoneyTxt: ref('owned', Label) }),
    [video, part(LuckyRedPacketFinish)],
    [label('offer'), label('owned')],
  ),
  popUp(
    'Ingots',
    DiamondVideoPop,
    part(DiamondVideoView, { diamondMaxTxt: ref('offer', Label), ownedDiamondTxt: ref('owned', Label) }),
    [video, part(DiamondVideoFinish)],
    [label('offer'), label('owned')],
  ),
];

const skeleton = part(ClipPlayer, { clips: { animation1: { length: 1 }, animation2: { length: 1 } } });
/**
 * Both parts must be spread onto the same node, because the ref '.' looks for the ClipPlayer on
 * the node that holds the ButtonAniStateComp.
 */
const attention = [skeleton, part(ButtonAniStateComp, { skeletonAni: ref('.', ClipPlayer) })];

/**
 * The first two buttons are wired through their enterBtn field, whereas openFree names its handler
 * in the clicks list of the Button. The time label sits inside cover, so hiding cover hides the
 * countdown as well.
 */
const buttons = [
  prefab({
    name: 'openCounters',
    pos: [100, 100],
    size,
    with: [part(Sprite), part(Button), part(CardRecorderBtnComp, { enterBtn: ref('.', Button) })],
  }),
  prefab({
    name: 'openDaily',
    pos: [300, 100],
    size,
    with: [
      part(Sprite),
      part(Button),
      part(DailyBtnComp, {
        enterBtn: ref('.', Button),
        aniNode: ref('moving'),
        btnIconSp: ref('still', Sprite),
      }),
    ],
    children: [{ name: 'moving' }, { name: 'still', with: [part(Sprite)] }],
  }),
  prefab({
    name: 'openFree',
    pos: [500, 100],
    size,
    with: [
      part(Sprite),
      part(Button, { clicks: [call('.', FreeRedEntryBtn, 'openHandler')] }),
      part(FreeRedEntryBtn),
      ...attention,
      part(RedCountDownView, {
        countDownTxt: ref('cover/time', Label),
        cdLayer: ref('cover'),
        ani: ref('.', ButtonAniStateComp),
      }),
    ],
    children: [{ name: 'cover', children: [label('time')] }],
  }),
];

const gifts = prefab({ name: 'Gifts', children: [...windows, ...buttons] });
/**
 * Replaces only the main scene and keeps the others as they are.
 */
const all = { ...scenes, main: prefab(use(scenes.main, { children: [gifts] })) };

/**
 * The spy has no replacement implementation, so the real toast still runs while its calls are
 * recorded.
 */
const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show');

/** Type, offer and sub-id of each claim that the server received. */
const claims = () =>
  asked(proto.ReqAuxiliaryReward).map(message =>
    ['auxiliary_type', 'ad_type', 'auxiliary_sub_id'].map(field => {
      // Text fields can arrive as bytes. Decoding them lets a claim be compared with plain values
      // such as [5, 'c-1', ''].
      const value: unknown = Reflect.get(message, field);
      return value instanceof Uint8Array ? ToStr(value) : value;
    }),
  );
/**
 * Skips the video node, which has no label, and returns the other texts in child order. For
 * Counters that gives ['今日剩余3次', 'x2'].
 */
const words = (window: string) =>
  find(`Gifts/${window}/View`).children.flatMap(({ name }) =>
    name === 'video' ? [] : text(`Gifts/${window}/View/${name}`),
  );

beforeAll(() => enterHall(all));
beforeEach(() => {
  server.frames.length = 0;
  toast.mockClear();
});

/**
 * Returns a function instead of tapping at once, because the test table is built before the hall
 * and its buttons exist.
 */
const press = (button: string) => () => tap(`Gifts/${button}`);

// Each case lists how the gift is opened, the texts of its window, the expected claim as type,
// offer and sub-id, and the reward data sent back. Cases without an answer get their offer
// directly through onGameOver.
test.each([
  {
    gift: 'Counters',
    open: press('openCounters'),
    answer: [proto.AckCardRecorderInfo, { reward_num: 2, surplus_times: '3', ad_type: 'c-1' }] as const,
    shows: ['今日剩余3次', 'x2'],
    claim: [5, 'c-1', ''],
    award: { card_recorder_reward: { reward_num: 2 } },
  },
  {
    gift: 'Daily',
    open: press('openDaily'),
    answer: [proto.AckDailyGiftInfo, { list: [], surplus_times: 1, ad_type: 'd-1' }] as const,
    shows: ['今日剩余1次'],
    claim: [1, 'd-1', ''],
    award: { daily_gift_reward: { cash: 1, card_recorder: 1, watch_hand: 1 } },
  },
  {
    gift: 'Free',
    open: press('openFree'),
    answer: [proto.AckFreeRedInfo, { ad_type: 'f-1', max_cash: 5 }] as const,
    shows: ['', '5y', '100.5元'],
    claim: [3, 'f-1', ''],
    award: { free_red_reward: { cash: 2 } },
  },
  {
    gift: 'Lucky',
    open: () => objectMgr.Single(ILuckyRedPacketBus).onGameOver({ max_cash: 0.5, ad_type: 'l-1' }),
    shows: ['0.50', '100.5元'],
    claim: [8, 'l-1', ''],
    award: { lucky_red_reward: { cash: 0.3 } },
  },
  {
    gift: 'Ingots',
    open: () => objectMgr.Single(IDiamondVideoBus).onGameOver({ max_gold: 300, ad_type: 'i-1' }),
    shows: ['300', ''],
    claim: [7, 'i-1', ''],
    award: { watch_videos_reward: { gold: 50 } },
  },
])('$gift: the player watches a video and receives the offered gift', async each => {
  const { gift, open, answer, shows, claim, award } = each;
  // The answer has to be registered before the gift is opened, since opening sends the request.
  if (answer) server.answer(answer[0], { data: answer[1] });
  open();
  await pass(0.2);
  expect([shown(`Gifts/${gift}/View`), words(gift)]).toEqual([true, shows]);

  const video = find(`Gifts/${gift}/View/video`);
  // Imitates a video that was not watched to the end. It must send nothing, which the later check
  // for exactly one claim also proves.
  video.get(AAdFinish)!.onAdFinish(false);
  server.answer(proto.AckAuxiliaryReward, { json: JSON.stringify({ code: 0, data: award }) });
  tap(video);
  await until(reward);
  expect(claims()).toEqual([claim]);
  tap(`${reward}/gainButton`);
  await pass(2);
  // Once the reward has been collected, the gift's window must have closed as well.
  expect(shown(`Gifts/${gift}/View`)).toBe(false);
});

test('the video button of a gift is disabled when no claims are left', async () => {
  // The zero in surplus_times disables the button. The -1 in reward_num must not reach the label,
  // which is expected to read x2.
  const offer = { reward_num: -1, surplus_times: 0, ad_type: 'c-2' };
  // Here the offer comes with the result of a round, so the window opens without a request for it.
  objectMgr.Single(IFinishDialogBus).Process({ auxiliary_Info: { card: offer } });
  await pass(0.2);
  expect(words('Counters')).toEqual(['今日剩余0次', 'x2']);
  expect(objectMgr.Single(ICardRecorderBus).adType).toBe('c-2');
  tap('Gifts/Counters/View/video');
  await pass(0.2);
  // The tap on the disabled button must start neither a video nor a claim, so no frame at all may
  // have been sent.
  expect(server.frames).toEqual([]);
  // Closes the window by hand, because the following tests use the same hall.
  objectMgr.Single(IPopUpBus).SetActive(CardRecorderPopView, false);
  await pass(0.1);
});

test('tapping a gift during its cooldown shows the remaining time', async () => {
  // Returns the visibility of the moving and the still icon. Exactly one is expected at a time:
  // still during the cooldown, moving after it.
  const moves = () => [shown('Gifts/openDaily/moving'), shown('Gifts/openDaily/still')];
  objectMgr.Single(IcdBus).Process({ id: 1, cd: 15, times: 1 });
  await pass(0.1);
  expect(moves()).toEqual([false, true]);
  tap('Gifts/openDaily');
  expect(toast).toHaveBeenCalledWith('还剩15秒可以领取');
  expect(asked(proto.ReqDailyGiftInfo)).toEqual([]);
  // With the 0.1 passed earlier, this makes 15.1, just beyond the cooldown of 15.
  await pass(15);
  expect(moves()).toEqual([true, false]);
});

test("the red packet's button and window both show the countdown", async () => {
  const time = 'Gifts/openFree/cover/time';
  // The button and the window count separately. Different starting values, 65 and 61, show which
  // countdown feeds which label: 01:05 on the button and 01:01 in the window.
  objectMgr.Single(IRedCountDownBus).Process({ leftSecond: 65 });
  new FreeRedUICountDown().setLeftTime(61);
  expect([shown(time), text(time), words('Free')[0]]).toEqual([true, '01:05', '在线01:01后领取']);
  tap('Gifts/openFree');
  expect(toast).toHaveBeenCalledWith('计时红包还未到时间，请稍后领取~');
  // Copies the value now, so that the state during the countdown can be compared with the state
  // after it.
  const { interactable } = find('Gifts/Free/View/video').get(Button)!;
  // Long enough for both countdowns to reach zero.
  await pass(65.1);
  expect([interactable, find('Gifts/Free/View/video').get(Button)!.interactable]).toEqual([false, true]);
  expect([shown(time), text(time), words('Free')[0]]).toEqual([false, '00:00', '在线00:00后领取']);
});

test('the red packet opens automatically unless a round is running', async () => {
  const popUp = objectMgr.Single(IFreeRedEnvelopePop);
  // Pretends that a round is running, so the countdown of 3 that ends below must not request the
  // red packet.
  const round = vi.spyOn(objectMgr.Single(IGameingBus), 'isRun').mockReturnValue(true);
  popUp.onEnterLobby();
  popUp.setLeftTime(3);
  await pass(3.1);
  expect(asked(proto.ReqFreeRedInfo)).toEqual([]);
  round.mockRestore();
  // With the round over, entering the lobby again and a countdown of 0 must lead to exactly one
  // request and an open window.
  popUp.onEnterLobby();
  await pass(0.1);
  popUp.setLeftTime(0);
  await pass(0.1);
  expect([asked(proto.ReqFreeRedInfo).length, shown('Gifts/Free/View')]).toEqual([1, true]);
});
