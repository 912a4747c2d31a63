// Spare: a model of the red packet, which does without.

import { AutoBind } from '../../../framework';
import { IGuideRedPacketModel, IGuideRedPacketProcesser } from './interfaces';

@AutoBind(IGuideRedPacketModel)
export class GuideRedPacketModel implements IGuideRedPacketModel {}

@AutoBind(IGuideRedPacketProcesser)
export class GuideRedPacketProcesser implements IGuideRedPacketProcesser {
  Process(): void {
    throw new Error('Method not implemented.');
  }
}
