import { AgeTipPop } from '../account/ageNotice';
import { Label, part } from '../engine';
import { PopupOf } from '../toolkit';
import { button } from './buttons';
import { brown } from './textStyles';
import { fadePopUp, panel } from './windows';

/** The age rating and the rules for minors. */
export const AgeNotice = fadePopUp('AgeTipPopUp', {
  with: [part(PopupOf, { type: AgeTipPop })],
  node: {
    children: [
      panel(900, 1000, '适龄提示'),
      {
        name: 'text',
        pos: [0, 60],
        with: [
          part(Label, {
            text: '（1）本游戏是一款斗地主棋牌游戏，适用于年满16周岁及以上的用户，建议未成年人在家长监护下使用游戏产品。 （2）游戏中有用户实名认证系统，认证为未成年人的用户将接受以下管理.未成年人仅可在周五、周六、周日和法定节假日每日20时至21时使用1小时，其他时间均不得使用',
            fontSize: 40,
            lineHeight: 70,
            wrap: 760,
            align: 'left',
            color: brown,
          }),
        ],
      },
    ],
  },
  close: button('CloseBtn', 'orange', '我知道了', {
    pos: [0, -386],
    size: [420, 120],
  }),
});
