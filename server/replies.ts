/** A reply in JSON. `code` is 0 for success. Otherwise `message` tells the player why the request failed. */
export interface Reply {
  code: number;
  message: string;
  data?: unknown;
}

/** The outcome of a request: the data of the reply or, as a string, the reason for a refusal. */
export type Outcome = object | string;

export const replyOf = (outcome: Outcome): Reply =>
  typeof outcome === 'string' ? { code: 1, message: outcome } : { code: 0, message: '', data: outcome };

export const EXPIRED: Reply = { code: 12003, message: '登录已过期，请重新登录' };

export const CLAIMED = '奖励已领取';
