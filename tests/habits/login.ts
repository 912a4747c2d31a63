import type { Account } from '../../server/account';
import type { Core } from '../../server/core';
import { unframe } from '../../server/frames';
import { proto } from '../../src/protocol';
import type { SeededRun } from '../seededRun';
import { type Habits, intercept } from './habits';

interface MessageType {
  code: number;
}

/** Makes the server wait before it handles requests of one type. Later requests of other types can overtake them. */
export function delay(server: Core, { code }: MessageType, seconds: () => number): void {
  const open = server.open.bind(server);
  let latest = 0;
  server.open = socket => {
    const { receive, closed } = open(socket);
    return {
      closed,
      receive(data) {
        if (typeof data === 'string' || unframe(data)?.code !== code) return receive(data);
        const now = performance.now();
        latest = Math.max(latest, now + seconds() * 1000);
        setTimeout(() => receive(data), latest - now);
      },
    };
  };
}

/** Replaces each value in the JSON of some replies by what `change` returns for it. */
function rewrite(server: Core, types: MessageType[], change: (key: string, value: unknown) => unknown): void {
  intercept(server, (send, type, { jsonResp }) => {
    const applies = typeof jsonResp === 'object' && types.some(({ code }) => code === type.code);
    send(applies ? { jsonResp: JSON.parse(JSON.stringify(jsonResp, change)) } : {});
  });
}

const logins = [proto.AckAutoLogin, proto.AckWechatLogin];
const optional =
  /^(message|gender|create_time|wechat_head_image_url|level_percentage|is_new_pattern|turntable|task)$/;

const late = (type: MessageType, most: number) => (server: Core, run: SeededRun) =>
  delay(server, type, () => run.seconds(most));

/** Seconds after which a server or a proxy may close a connection on which the client sends nothing. */
const IDLE_TIME = 30;

/** Habits of a server from the first connection until the hall shows the player's data. */
export const loginHabits: Habits<Core> = {
  'late reply to the device data': late(proto.ReqUserConfig, 8),
  'late reply to the automatic login': late(proto.ReqAutoLogin, 8),
  'late reply to the login with WeChat': late(proto.ReqWechatLogin, 8),
  'late real-name configuration': late(proto.ReqConfmeConfig, 8),
  'late identity check': late(proto.ReqNeedIdentity, 8),
  'late player data': late(proto.ReqGetUserInfo, 4),
  'the first request for the player data fails': server => {
    const served = new Set<Account | undefined>();
    intercept(server, (send, { code }, _, { account }) => {
      const isReady = code !== proto.AckGetUserInfo.code || served.has(account);
      if (code === proto.AckGetUserInfo.code) served.add(account);
      send(isReady ? {} : { jsonResp: { code: 1, message: '系统繁忙' } });
    });
  },
  'numbers as strings': server =>
    rewrite(server, [...logins, proto.AckGetUserInfo], (_, value) =>
      typeof value === 'number' ? `${value}` : value,
    ),
  'ids as numbers': server =>
    rewrite(server, logins, (key, value) => (key === 'user_id' ? Number(value) : value)),
  'no optional data': server =>
    rewrite(server, [...logins, proto.AckGetUserInfo], (key, value) =>
      optional.test(key) ? undefined : value,
    ),
  'each login leads to another server': server => {
    let port = 86;
    intercept(server, (send, type, _, session) => {
      if (!logins.some(({ code }) => code === type.code)) return send();
      const isHere = session.socket.origin.endsWith(`:${port}`);
      if (isHere) port++;
      else session.logout();
      send(isHere ? {} : { serverUrl: `ws://server:${port}` });
    });
  },
  'idle connections are closed': server => {
    const open = server.open.bind(server);
    server.open = socket => {
      const { receive, closed } = open(socket);
      const close = () => {
        closed();
        socket.drop();
      };
      let timeout = setTimeout(close, IDLE_TIME * 1000);
      return {
        receive(data) {
          clearTimeout(timeout);
          timeout = setTimeout(close, IDLE_TIME * 1000);
          receive(data);
        },
        closed() {
          clearTimeout(timeout);
          closed();
        },
      };
    };
  },
};
