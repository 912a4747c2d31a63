import type { Player } from './account';
import { type Random, randomFrom } from './random';

const names = `
  清风徐来 老王爱打牌 小荷才露 一路向北 茶馆常客 春暖花开 山里人家 糖葫芦
  再来一回 大刘 月下老人 李姐 不赢不回家 我爱我家 青青 大山
  风清月白 阿杰 花开有时 迷路的小王 小雨 老茶客 平安是福 红糖
  天天好心情 王大妈 北风 开心就好 老李头 山花 打牌不求人 安安
  阿亮 有钱有茶 小芳 一生平安 王工 大年三十 春花 今天不加班
  老家 小李打天下 白茶 月亮 红姐 来来来 新人小刘 大风
  再玩一把 山路 老山 李子 常回家 小杰 清茶 我有好牌
  家有小女 阿芳 心安 最后一张 小月月 北山 爱打牌的大妈 王小花
`;

/** The number of avatars in each of two sets: 0 to 7 for computer players, 8 to 15 for people. */
export const AVATARS = 8;

/** The computer players. Their names, avatars and balances never change, so that people recognise them. */
export const strangers = names
  .trim()
  .split(/\s+/)
  .map((nickname, i): Readonly<Player> => {
    const random = randomFrom(i);
    return {
      uid: 900001 + i,
      nickname,
      avatar: i % AVATARS,
      cash: 5000 + random(55001),
      withdrawn: random(40) * 1000,
    };
  });

/** Picks two players with different avatars. */
export function twoStrangers(random: Random): Player[] {
  const first = random(strangers.length);
  const second = (first + 1 + random(AVATARS - 1)) % strangers.length;
  return strangers.filter((_, i) => i === first || i === second).map(stranger => ({ ...stranger }));
}
