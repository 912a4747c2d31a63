/*
 * Leads the player from a finished task to its reward. A click on a row stores the task in the
 * shared `ITaskHandler` and opens the pop-up, which reads the amount from there. After the video,
 * the claim is sent with the task's id, and the dealer shows the reward or the refusal and reports
 * the outcome to the handler.
 */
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
import { showRefusal } from '../rewards/refusals';
import { ITaskHandler, TaskGainPopView, TaskRewardResProto } from './interfaces';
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
    // Store both values before the pop-up opens, because `TaskGainView` reads the amount as soon
    // as it is enabled.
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
  override get offer(): string {
    return objectMgr.Single(ITaskHandler).taskId;
  }

  /**
   * An id passed by the caller takes precedence over the current offer, which changes when the
   * player opens another row.
   */
  override onAdFinish(isReward: boolean, taskId = this.offer): void {
    if (!isReward) return;
    log(`广告看完请求任务奖励:${taskId}`);
    objectMgr.Single(IPendingClaims).add(this.node);
    objectMgr.Single(ITaskHandler).claim(taskId);
  }
}

interface Reward {
  /** Amount of cash in yuan. */
  cash?: PlatformNumber;
  gold?: PlatformNumber;
}

@autoJoin(TaskRewardResProto)
export class TaskRewardProtoDealer implements IProtoDealer<TaskRewardResProto> {
  Deal(_net: INet, { value }: TaskRewardResProto): void {
    log('任务领取奖励返回：', ToStr(value.jsonResp));
    objectMgr.Single(IPendingClaims).Clear();
    // An unreadable reply becomes an empty object, so it takes the path of a refusal without a
    // message.
    const { code, message, data } = readReply<Reward>(value) ?? {};
    // Code 0 without `data` counts as a failure, too.
    const reward = code === 0 ? data : undefined;
    if (reward) this.showReward(reward);
    else {
      console.error('任务奖励领取失败');
      showRefusal(message);
    }
    objectMgr.Single(ITaskHandler).onClaimed(!!reward);
  }

  private showReward({ cash, gold }: Reward): void {
    const rewards: GainItemData[] = [{ rewardType: RewardType.RedEnvelope, rewardNum: cash }];
    // Missing or zero gold adds no second item to the pop-up.
    if (numberOf(gold)) rewards.push({ rewardType: RewardType.Lngots, rewardNum: gold });
    objectMgr.Single(IGainProcesser).Process(rewards);
    objectMgr.Single(IGainViewShow).setActive(true);
    // Requests the account data again, since this method does not change the displayed balance
    // itself.
    send(IUserInfoProto);
    const ad = objectMgr.Single(IVideoAdInfo);
    log('诺维加速日志cpm:', ad.cpm);
    log('诺维加速日志is_app:', ad.is_app);
    log('诺维加速日志gold:', gold);
  }
}
