import type { Player } from './account';
import { type Random, randomFrom } from './random';

/** The names of the computer players. Each line contains the names for one avatar, so that they suit it. */
const names = [
  '老王爱打牌 大刘 王工 大山 家有小女 一路向北 大风 山路', // man with a beard
  '李姐 红姐 我爱我家 春暖花开 春花 清风徐来 天天好心情 白茶', // woman
  '月下老人 老李头 老茶客 老山 茶馆常客 有钱有茶 老家 北山', // old man
  '小芳 小月月 王小花 青青 安安 小荷才露 小雨 李子', // girl
  '阿杰 阿亮 小李打天下 今天不加班 打牌不求人 不赢不回家 北风 最后一张', // man
  '阿芳 山花 花开有时 风清月白 月亮 开心就好 红糖 清茶', // woman with curly hair
  '小杰 新人小刘 迷路的小王 来来来 再来一回 再玩一把 我有好牌 糖葫芦', // boy
  '王大妈 爱打牌的大妈 常回家 心安 一生平安 山里人家 平安是福 大年三十', // old woman
];

/** The number of avatars in each of two sets: 0 to 7 for computer players, 8 to 15 for people. */
export const AVATARS = names.length;

/** The computer players. Their names, avatars and balances never change, so that people recognise them. */
export const strangers = names
  .flatMap((line, avatar) => line.split(' ').map(nickname => ({ nickname, avatar })))
  .map((stranger, i): Readonly<Player> => {
    const random = randomFrom(i);
    return {
      ...stranger,
      uid: 900001 + i,
      cash: 5000 + random(55001),
      withdrawn: random(40) * 1000,
    };
  });

/** Picks two players with different avatars. */
export function twoStrangers(random: Random): Player[] {
  const first = strangers[random(strangers.length)]!;
  const others = strangers.filter(({ avatar }) => avatar !== first.avatar);
  return [first, others[random(others.length)]!].map(stranger => ({ ...stranger }));
}
