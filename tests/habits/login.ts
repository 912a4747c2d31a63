import type { Core } from '../../server/core';
import { proto } from '../../src/protocol';
import type { Habits } from './habits';

/** Delays all replies of one type. Later messages can arrive before them. */
export function delay(server: Core, { code }: { code: number }, seconds: () => number): void {
  const transmit = server.transmit.bind(server);
  server.transmit = (session, type, fields) => {
    if (type.code !== code) transmit(session, type, fields);
    else setTimeout(() => transmit(session, type, fields), seconds() * 1000);
  };
}

/** Habits of a server from the first connection until the hall shows the player's data. */
export const loginHabits: Habits<Core> = {
  "the player's data arrive late": (server, run) => delay(server, proto.AckGetUserInfo, () => run.seconds(4)),
};
