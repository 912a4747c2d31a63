// Unused: a small panel with the progress towards the next spin or the next win streak reward.

import { encodesWithHeader, ToStr } from '../../../connection';
import { Component, type Label, log, type Sprite } from '../../../engine';
import {
  AutoBind,
  autoJoin,
  decodes,
  type INet,
  type IProtoDealer,
  objectMgr,
  send,
} from '../../../framework';
import { proto } from '../../../protocol';
import {
  IFunToastBus,
  IFunToastModel,
  IFunToastReqProto,
  IFunToastResProto,
  IFunToastView,
} from '../interfaces';

@AutoBind(IFunToastModel)
export class FunToastModel implements IFunToastModel {
  type = 0;
  completeNum = 0;
  needCompleteNum = 0;
  progressNum = 0;
  maxCash = 0;
}

export class ProgressBaseView extends Component {
  progressBar!: Sprite;
  progressTxt!: Label;
  needRoundTxt!: Label;

  updProgress(val: number): void {
    this.progressBar.filled = val;
  }

  setProgressTxt(text: string): void {
    this.progressTxt.text = text;
  }

  setNeedRound(n: number): void {
    this.needRoundTxt.text = `${n}`;
  }
}

export class WinRepProgress extends ProgressBaseView {
  maxRewardTxt!: Label;

  setMaxReward(text: string): void {
    this.maxRewardTxt.text = text;
  }
}

export class FunToastView extends Component implements IFunToastView {
  turntableProgress!: ProgressBaseView;
  winRepProgress!: WinRepProgress;

  onLoad(): void {
    objectMgr.AddToNewed(IFunToastView, this);
    objectMgr.Single(IFunToastBus).reqToastData();
  }
}

@AutoBind(IFunToastBus)
export class FunToastBus implements IFunToastBus {
  reqToastData(): void {
    log('请求吐司数据');
    send(IFunToastReqProto);
  }

  Process({ turntableProgress, winRepProgress }: FunToastView, model: IFunToastModel): void {
    const isWheel = model.type === 1;
    turntableProgress.node.active = isWheel;
    winRepProgress.node.active = !isWheel;
    if (!isWheel) winRepProgress.setMaxReward(`${model.maxCash}元`);
    this.updProgressDisplay(isWheel ? turntableProgress : winRepProgress, model);
  }

  private updProgressDisplay(
    bar: ProgressBaseView,
    { progressNum, completeNum, needCompleteNum }: IFunToastModel,
  ): void {
    bar.updProgress(progressNum / 100);
    bar.setProgressTxt(`${completeNum} / ${needCompleteNum}`);
    bar.setNeedRound(needCompleteNum - completeNum);
  }
}

export const FunToastSerializabler = encodesWithHeader(IFunToastReqProto, proto.ReqToast);
export const FunToastDeserializabler = decodes(IFunToastResProto, proto.AckToast, value => ({ value }));

@autoJoin(IFunToastResProto)
export class FunToastProtoDealer implements IProtoDealer<IFunToastResProto> {
  Deal(_net: INet, { value }: IFunToastResProto): void {
    log('转盘/对局 吐司返回数据：', ToStr(value.jsonResp));
  }
}
