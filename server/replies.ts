/** The platform's reply to a request; `code` 0 is success, anything else a refusal with a text for the player. */
export interface Reply {
  code: number;
  message: string;
  data?: unknown;
}

/** What a reply is made of: data, or a text that tells the player why not. */
export type Answer = object | string;

export const replyOf = (answer: Answer): Reply =>
  typeof answer === 'string' ? { code: 1, message: answer } : { code: 0, message: '', data: answer };

export const EXPIRED: Reply = { code: 12003, message: '登录已过期，请重新登录' };

export const CLAIMED = '奖励已领取';
