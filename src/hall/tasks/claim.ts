import { IUserInfoProto } from '../../account/interfaces';
import { numberOf, type PlatformNumber, readReply, ToStr } from '../../connection';
import { Component, type Label, log, type SceneNode } from '../../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import {
  AAdFinish,
  type GainItemData,
  IGainProcesser,
  IGainViewShow,
  IPendingClaims,
  IVideoAdInfo,
  RewardType,
} from '../rewards/interfaces';
import { ITaskHandler, ITaskRewardReq, TaskGainPopView, TaskRewardResProto } from './interfaces';
import { TaskView } from './window';

/** Opens the pop-up that offers the reward for the task in the button's row. */
export class TaskGetRewardBtn extends Component {
  awardBtn!: SceneNode;

  onLoad(): void {
    this.awardBtn.on('click', () => this.offer());
  }

  private offer(): void {
    const row = this.node.get(TaskView);
    if (!row) return;
    const tasks = objectMgr.Single(ITaskHandler);
    tasks.taskId = row.id;
    tasks.taskMoneyCount = row.moneyCount;
    objectMgr.Single(IPopUpBus).SetActiveImmediately(TaskGainPopView, true);
  }
}

export class TaskGainView extends Component {
  awardLabel!: Label;

  onEnable(): void {
    this.awardLabel.text = `${objectMgr.Single(ITaskHandler).taskMoneyCount}元`;
  }
}

export class TaskFinishReward extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    if (!isReward) return;
    const { taskId } = objectMgr.Single(ITaskHandler);
    log(`广告看完请求任务奖励:${taskId}`);
    objectMgr.Single(IPendingClaims).add(this.node);
    send(ITaskRewardReq, { taskId });
  }
}

@autoJoin(TaskRewardResProto)
export class TaskRewardProtoDealer implements IProtoDealer<TaskRewardResProto> {
  Deal(_net: INet, { value }: TaskRewardResProto): void {
    log('任务领取奖励返回：', ToStr(value.jsonResp));
    objectMgr.Single(IPendingClaims).Clear();
    const { code, data } = readReply<{ cash?: PlatformNumber; gold?: PlatformNumber }>(value) ?? {};
    if (code !== 0 || !data) {
      console.error('任务奖励领取失败');
      return;
    }
    const { cash, gold } = data;
    const rewards: GainItemData[] = [{ rewardType: RewardType.RedEnvelope, rewardNum: cash }];
    if (numberOf(gold)) rewards.push({ rewardType: RewardType.Lngots, rewardNum: gold });
    objectMgr.Single(IGainProcesser).Process(rewards);
    objectMgr.Single(IGainViewShow).setActive(true);
    send(IUserInfoProto);
    objectMgr.Single(IPopUpBus).SetActiveImmediately(TaskGainPopView, false);
    objectMgr.Single(ITaskHandler).reqTaskList();
    const ad = objectMgr.Single(IVideoAdInfo);
    log('诺维加速日志cpm:', ad.cpm);
    log('诺维加速日志is_app:', ad.is_app);
    log('诺维加速日志gold:', gold);
  }
}
