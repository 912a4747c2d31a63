import { encodesWithHeader, type PlatformText, readReply, ToBytes, ToStr, textOf } from '../../connection';
import { log } from '../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { IVideoAdInfoSeter } from '../rewards/interfaces';
import {
  IReqTask,
  IResTaskProto,
  ITaskHandler,
  type ITaskModel,
  ITaskRewardReq,
  TaskRewardResProto,
  TaskState,
} from './interfaces';

interface Task {
  task_id?: PlatformText;
  task_type: number;
  need_finish_num: number;
  already_finish_num?: number | null;
  /** In yuan. */
  max_reward: number;
  task_status: number;
  desc?: PlatformText;
}

/** The state of a task by the server's status. */
const states = [TaskState.None, TaskState.Unfinished, TaskState.Done, TaskState.Paid];

export const ReqTaskSerializabler = encodesWithHeader(IReqTask, proto.ReqTaskList);
export const ResTaskDeserializabler = decodes(IResTaskProto, proto.AckTaskList, value => ({ value }));

@autoJoin(IResTaskProto)
export class TaskDealer implements IProtoDealer<IResTaskProto> {
  Deal(_net: INet, { value }: IResTaskProto): void {
    log(`任务列表数据\n:${ToStr(value.jsonResp)}`);
    const { ad_type, list } = readReply<{ ad_type?: PlatformText; list?: Task[] | null }>(value)?.data ?? {};
    if (!list?.length) {
      log('没有任务数据');
      return;
    }
    const tasks = objectMgr.Single(ITaskHandler);
    tasks.ad_type = textOf(ad_type);
    tasks.tasksData = list.map(task => this.toModel(task));
  }

  private toModel(task: Task): ITaskModel {
    return {
      id: textOf(task.task_id),
      type: task.task_type,
      max: task.need_finish_num,
      current: Math.min(task.already_finish_num || 0, task.need_finish_num),
      rewardCount: task.max_reward,
      state: states[task.task_status] ?? TaskState.None,
      des: textOf(task.desc),
    };
  }
}

export const TaskRewardSerializabler = encodesWithHeader(
  ITaskRewardReq,
  proto.ReqReceiveTask,
  (request, { taskId }) => {
    request.task_id = ToBytes(taskId);
    objectMgr.Single(IVideoAdInfoSeter).Set(request);
    request.dev_token = ToBytes(objectMgr.Single(ISdkLogin).GetHSDid());
    request.ad_type = ToBytes(objectMgr.Single(ITaskHandler).ad_type ?? '');
  },
);
export const TaskRewardDeserializabler = decodes(TaskRewardResProto, proto.AckReceiveTask, value => ({
  value,
}));
