import { clock, type Timer } from '../engine';
import {
  AutoBind,
  autoJoin,
  decodes,
  encodes,
  IClose,
  type INet,
  objectMgr,
  ProtoDealer,
  send,
} from '../framework';
import { proto } from '../protocol';
import { IHeartbeat, IHeartbeatReq, IHeartbeatRes, IReconnect } from './interfaces';

const secondsPerTick = 0.2;
/** Seconds between two heartbeats if the server replies quickly. */
const shortestPeriod = 3;

/** Sends heartbeats. Closes the connection if the server has not replied to the last two heartbeats. */
export class Heartbeat implements IHeartbeat {
  /** Seconds between two heartbeats. */
  private period = 20;
  private longestPeriod = 20;
  private ticker?: Timer;
  private unanswered = 0;
  private since = 0;
  private sent = 0;

  Start(duration = 20): void {
    this.period = duration;
    this.longestPeriod = duration;
    this.restart();
    this.ticker ??= clock.every(secondsPerTick, () => this.onTick());
  }

  OnHeart(_requestTime: number): void {
    this.adapt();
    this.restart();
    objectMgr.Single(IReconnect).Stop();
  }

  /** Sends heartbeats more often if the server replies quickly. */
  protected adapt(): void {
    const responseTime = clock.now() - this.sent;
    this.period = Math.min(Math.max(responseTime, shortestPeriod), this.longestPeriod);
  }

  private restart(): void {
    this.unanswered = 0;
    this.since = 0;
  }

  private onTick(): void {
    this.since += secondsPerTick;
    if (this.since < this.period) return;
    this.since = 0;
    if (this.unanswered < 2) {
      this.unanswered++;
      this.sent = clock.now();
      send(IHeartbeatReq);
    } else {
      send(IClose);
      this.ticker?.stop();
      this.ticker = undefined;
    }
  }
}

/** Sends heartbeats at fixed intervals, no matter how quickly the server replies. */
@AutoBind(IHeartbeat)
export class HeartbeatFixTime extends Heartbeat {
  protected override adapt(): void {}
}

export const HeartbeatSerializable = encodes(
  IHeartbeatReq,
  proto.Heartbeat,
  (request, data?: IHeartbeatReq) => {
    request.times = data?.time ?? 1;
  },
);
export const HeartBeatDeserializabler = decodes(IHeartbeatRes, proto.Heartbeat, ({ times }) => ({
  time: times,
}));

@autoJoin(IHeartbeatRes)
export class HeartbeatDealer extends ProtoDealer<IHeartbeatRes> {
  protected Execute(_net: INet, reply?: IHeartbeatRes): void {
    objectMgr.Single(IHeartbeat).OnHeart(reply?.time ?? 0);
  }
}
