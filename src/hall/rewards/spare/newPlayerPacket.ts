// Unused: a model for the red packet for new players. The view works without a model.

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
