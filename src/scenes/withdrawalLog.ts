/*
 * Builds the withdrawal history, a pop-up with a scrolling list of entries and a message for an
 * empty list. `ExtractLogListView` receives the entry prefab, the parent for the entries and the
 * message. The parent is a vertical `Stack` that hugs its entries, so its height follows them and
 * the surrounding `ScrollArea` knows how far it can scroll. Its anchor at the top makes the list
 * start at the upper edge.
 */
import { bottom, hex, Label, type NodeData, part, prefab, ref, ScrollArea, Stack } from '../engine';
import { ExtractLogListView, ExtractLogView } from '../hall/withdrawal/history';
import { ExtractLogViewPop } from '../hall/withdrawal/interfaces';
import { PopupOf, StateView } from '../toolkit';
import { image } from './shared';
import { brown, paleBrown, red } from './textStyles';
import { contentPath, fadePopUp, panel } from './windows';

/**
 * A label whose left edge lies at `x`, so that texts of different lengths line up. The title and
 * the date both start at -270.
 */
const text = (name: string, x: number, y: number, style: Parameters<typeof part<Label>>[1]): NodeData => ({
  name,
  pos: [x, y],
  anchor: [0, 0.5],
  with: [part(Label, style)],
});

/**
 * The anchor at the top makes a taller background grow downwards: the one for failed withdrawals,
 * 200 high, reaches 40 below the 160 of the entry and leaves room for the reason.
 */
const background = (name: string, height: number): NodeData =>
  image('ui/row', { name, size: [800, height], anchor: [0.5, 1] });

/**
 * Both icons share one position and differ in colour, so they are meant to be shown one at a time.
 */
const icon = (name: string, grey: boolean): NodeData =>
  image('ui/icon/yen-banknote@80', { name, pos: [-332, -80], grey });

/** The caption and colour for each state of a withdrawal. The states are numbered from 0. */
const states = { 提现审核中: '#d9861f', 提现成功: '#2f9a52', 提现失败: '#b5281c' };

/**
 * One entry of the list, with its origin at the upper edge, so children have negative y values.
 * The backgrounds and the captions in `states` must keep the same order (review, paid, failed),
 * because both `StateView` components refer to their nodes by position. Each caption is also the
 * name of its node, and the references come from the same keys. The amount is anchored on the
 * right at 370 and grows to the left; the captions end there too, at 273 + 97 = 370.
 */
const ExtractLogItem = prefab({
  name: 'ExtractLogItem',
  size: [800, 160],
  anchor: [0.5, 1],
  with: [
    part(ExtractLogView, {
      dateTxt: ref('dateTxt', Label),
      extractAmountTxt: ref('Amount/extractNumTxt', Label),
      failDesTxt: ref('failMessageTxt', Label),
      stateViewComp: ref('State', StateView),
      bgStateView: ref('Background', StateView),
      moneyUnitTxt: ref('Amount/moneyUnitTxt'),
      sucIcon: ref('sucIcon'),
      failIcon: ref('failIcon'),
    }),
  ],
  children: [
    {
      name: 'Background',
      with: [
        part(StateView, { states: ['review', 'paid', 'failed'].map(name => ref(`Background/${name}`)) }),
      ],
      children: [background('review', 160), background('paid', 160), background('failed', 200)],
    },
    icon('sucIcon', false),
    icon('failIcon', true),
    text('Title', -270, -46, { text: '青禾斗地主提现', fontSize: 36, color: brown }),
    text('dateTxt', -270, -98, { text: '2023.12.10', fontSize: 28, color: paleBrown }),
    {
      name: 'failMessageTxt',
      pos: [-270, -124],
      anchor: [0, 1],
      with: [part(Label, { fontSize: 25, lineHeight: 32, wrap: 500, align: 'left', color: paleBrown })],
    },
    {
      name: 'Amount',
      pos: [370, -50],
      anchor: [1, 0.5],
      with: [part(Stack, { gap: 4 })],
      children: [
        {
          name: 'extractNumTxt',
          with: [part(Label, { fontSize: 44, bold: true, color: red, maxWidth: 320 })],
        },
        { name: 'moneyUnitTxt', with: [part(Label, { text: '元', fontSize: 28, color: red })] },
      ],
    },
    {
      name: 'State',
      pos: [273, bottom(42)],
      with: [part(StateView, { states: Object.keys(states).map(name => ref(`State/${name}`)) })],
      children: Object.entries(states).map(([name, colour]) => ({
        name,
        pos: [97, 0],
        anchor: [1, 0.5],
        with: [part(Label, { text: name, fontSize: 30, color: hex(colour) })],
      })),
    },
  ],
});

/** The withdrawal history, with the player's latest withdrawals. */
export const WithdrawalLog = fadePopUp('ExtractLogPop', {
  with: [part(PopupOf, { type: ExtractLogViewPop })],
  node: {
    with: [
      part(ExtractLogListView, {
        itemPrefab: ExtractLogItem,
        itemParent: ref(`${contentPath}/logList/content`),
        emptyTip: ref(`${contentPath}/emptyTip`),
      }),
    ],
    children: [
      panel(960, 1400, '提现记录'),
      {
        name: 'emptyTip',
        pos: [0, 40],
        children: [
          image('ui/icon/red-envelope@160', { pos: [0, 90], grey: true }),
          { pos: [0, -50], with: [part(Label, { text: '暂无提现记录', fontSize: 36, color: paleBrown })] },
        ],
      },
      {
        name: 'logList',
        size: [860, 1160],
        with: [part(ScrollArea, { content: ref(`${contentPath}/logList/content`) })],
        children: [
          { name: 'content', anchor: [0.5, 1], with: [part(Stack, { axis: 'y', gap: 16, hug: true })] },
        ],
      },
      {
        name: 'Note',
        pos: [0, -636],
        with: [part(Label, { text: '保留近20次提现记录', fontSize: 28, color: paleBrown })],
      },
    ],
  },
  close: { pos: [440, 690] },
});
