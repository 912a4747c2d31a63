/*
 * Watches selected requests and reports those whose reply is late or empty. `NetDectorater` wraps
 * the codecs and dealers of a net: encoding a request adds a deadline to the shared
 * `ErrorReportHelper`, and dealing with the reply removes it. Once `init` has run, the helper
 * compares the pending deadlines with the clock in each frame and passes expired ones to
 * `IErrorReport`. The wrappers hand every call on to the wrapped object, so the normal handling of
 * messages continues.
 */
import { IAutoLoginReqProto, INetDectorater, IWeChatLoginReq } from '../../connection';
import { Component, clock, log, SceneNode, stage } from '../../engine';
import {
  AutoBind,
  codeOf,
  type INet,
  type IProto,
  type IProtoDealer_Internal,
  type ISerializable_Internal,
  objectMgr,
  Pair,
} from '../../framework';
import { IDiscardReq, IEnterRoomReq } from '../../table/messages/interfaces';
import { IAuxiliaryProto } from '../rewards/interfaces';
import { IAdRewardReq } from '../settlement/interfaces';
import { ITaskRewardReq } from '../tasks/interfaces';
import { IRecordExtractReq } from '../withdrawal/interfaces';
import { ErrorPoint, type IErrorModel, IErrorReport, IErrorReportHelper } from './interfaces';

/** Each report about a late reply ends with this text. */
const SUFFIX = 'v2';

/**
 * For each request: the timeout, and the messages to report if the reply is late or empty.
 */
const points: Record<ErrorPoint, [seconds: number, late: string, empty: string]> = {
  [ErrorPoint.NorvikConfig]: [
    10,
    'loading环节请求诺维接口10s无返回',
    'loading环节请求诺维接口返回json串为空',
  ],
  [ErrorPoint.WeChatLogin]: [10, '微信登录请求10s无返回', '微信登录请求返回json串为空'],
  [ErrorPoint.AutoLogin]: [10, '自动登录10s无返回', '自动登录返回json串为空'],
  [ErrorPoint.Match]: [5, '开局搜索比赛5s以上', '开局搜索比赛返回json串为空'],
  [ErrorPoint.PlayCard]: [10, '出牌10s以上无返回', '出牌返回json串为空'],
  [ErrorPoint.AdvReqNoRes]: [10, '广告奖励发放等待10s以上', '广告奖励发放返回json串为空'],
  [ErrorPoint.Extract]: [10, '提现请求10s以上无返回', '提现请求返回json串为空'],
  [ErrorPoint.AdvResFail]: [1, '广告奖励发放失败', '广告奖励发放失败'],
};

/** Requests with a deadline, keyed by message code. A reply has the same code as its request. */
const watched = new Map(
  [
    new Pair(IAuxiliaryProto, ErrorPoint.AdvReqNoRes),
    new Pair(IAdRewardReq, ErrorPoint.AdvReqNoRes),
    new Pair(ITaskRewardReq, ErrorPoint.AdvReqNoRes),
    new Pair(IRecordExtractReq, ErrorPoint.Extract),
    new Pair(IDiscardReq, ErrorPoint.PlayCard),
    new Pair(IAutoLoginReqProto, ErrorPoint.AutoLogin),
    new Pair(IWeChatLoginReq, ErrorPoint.WeChatLogin),
    new Pair(IEnterRoomReq, ErrorPoint.Match),
  ].map(({ key, value }) => [codeOf(key).value, value]),
);

/** Calls `onInterval` once per frame. */
export class IntervalRunner extends Component {
  onInterval?: () => void;

  update(): void {
    this.onInterval?.();
  }
}

@AutoBind(IErrorReportHelper)
export class ErrorReportHelper implements IErrorReportHelper {
  /** Pending requests and their deadlines. Contains only the oldest request of each kind. */
  private pointsArray: IErrorModel[] = [];

  /**
   * Until this has run, deadlines are collected but nothing checks them.
   */
  init(): void {
    const node = new SceneNode('Deadlines');
    node.add(IntervalRunner).onInterval = () => this.doTimer();
    stage.keep(node);
  }

  /**
   * A request of a kind that is already pending changes nothing, so repeated sending can't
   * postpone the report. For example, a `Match` request at clock time 20 expires at 25, even if it
   * is repeated at 24.
   */
  addReport(point: ErrorPoint): void {
    if (this.pointsArray.some(({ key }) => key === point)) return;
    this.pointsArray.push({
      key: point,
      endTime: clock.now() + points[point][0],
    });
  }

  /**
   * Does nothing if the kind isn't pending, for example because its deadline was already reported.
   * Requests that share an `ErrorPoint` also share the entry: a reply to `ITaskRewardReq` also
   * clears the deadline of a pending `IAdRewardReq`.
   */
  removeReport(point: ErrorPoint): void {
    this.pointsArray = this.pointsArray.filter(({ key }) => key !== point);
  }

  private doTimer(): void {
    for (const { key, endTime } of this.pointsArray) {
      // A deadline that equals the current time has not expired yet.
      if (endTime >= clock.now()) continue;
      const [, late] = points[key];
      log('report error', late);
      // Indexing the numeric enum gives the name of the member, so a late `Match` reply is
      // reported as '开局搜索比赛5s以上Matchv2'.
      objectMgr.Single(IErrorReport).reportError(late + ErrorPoint[key] + SUFFIX);
      // Removing the entry keeps the next frame from reporting it again. `removeReport` assigns a
      // new array, so this loop continues over the old one and skips no entry. Removing in place
      // would break that.
      this.removeReport(key);
    }
  }
}

/** Sets the deadline for a reply when the client encodes the request. */
class AwardEventSerDectorater implements ISerializable_Internal {
  constructor(
    private readonly _dectorater: ISerializable_Internal,
    private readonly _key: ErrorPoint,
  ) {}

  Serialize(proto?: IProto): Uint8Array | undefined {
    objectMgr.Single(IErrorReportHelper).addReport(this._key);
    return this._dectorater.Serialize(proto);
  }
}

/** Clears the deadline when the reply arrives. If the reply is empty, sends a report. */
class AwardEventDelDectorater implements IProtoDealer_Internal {
  constructor(
    private readonly _dectorater: IProtoDealer_Internal,
    private readonly _key: ErrorPoint,
  ) {}

  /**
   * The deadline is cleared before the reply is examined, so an empty reply is reported as empty
   * and not later as late as well. The wrapped dealer receives the reply in both cases.
   */
  Deal(net: INet, proto?: IProto): void {
    objectMgr.Single(IErrorReportHelper).removeReport(this._key);
    if (isEmpty(proto)) {
      const [, , empty] = points[this._key];
      objectMgr.Single(IErrorReport).reportError(empty + ErrorPoint[this._key]);
    }
    this._dectorater.Deal(net, proto);
  }
}

/**
 * The replies carry their JSON bytes under one of these three field names.
 */
interface Reply {
  value?: { jsonResp: Uint8Array };
  valur?: { jsonResp: Uint8Array };
  data?: { jsonResp: Uint8Array };
}

/**
 * True only if the bytes are present and have length 0. A missing message, or one without any of
 * the three fields, gives `undefined === 0` and doesn't count as empty.
 */
const isEmpty = ({ value, valur, data }: Reply = {}) => (value ?? valur ?? data)?.jsonResp.length === 0;

@AutoBind(INetDectorater)
export class NetDectorater implements INetDectorater {
  Dectorate({ protoDispacher, serializer: { serializableContainer } }: INet): void {
    protoDispacher.Foreach((type, dealer) => {
      const point = watched.get(type.value);
      // The comparison with `undefined` matters because `ErrorPoint` starts at 0, which a truth
      // test would treat as not watched.
      if (point !== undefined) protoDispacher.SetDealer(type, new AwardEventDelDectorater(dealer, point));
    });
    serializableContainer.Foreach((type, codec) => {
      const point = watched.get(type.value);
      if (point !== undefined)
        serializableContainer.SetDealer(type, new AwardEventSerDectorater(codec, point));
    });
  }
}
