import { encodesWithHeader, ToBytes } from '../../connection';
import { decodes, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { IVideoAdInfoSeter } from '../rewards/interfaces';
import { IReqTask, IResTaskProto, ITaskHandler, ITaskRewardReq, TaskRewardResProto } from './interfaces';

export const ReqTaskSerializabler = encodesWithHeader(IReqTask, proto.ReqTaskList);
export const ResTaskDeserializabler = decodes(IResTaskProto, proto.AckTaskList, value => ({ value }));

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
