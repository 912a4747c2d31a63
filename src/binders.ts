import { ReconnectBusBinder } from './connection';
import { EventBinder } from './hall/reports/analytics';
import { FinishDialogBusBinder } from './hall/settlement/offers';
import { AdRewardBinder } from './hall/settlement/videoReward';
import { MasterBunder } from './table/bidding/landlord';
import { FinishBinder } from './table/round/endOfRound';
import { MatchBusBinder } from './table/round/matching';
import { StartGameBinder } from './table/round/start';
import { CardTypeSoundBinder } from './table/sounds/voices';

/**
 * The binders that register the observers of game events. `account/initServices.ts` runs each binder once. The
 * order of this list matters, because an event calls its observers in the order in which they were
 * registered.
 */
export const binders = [
  StartGameBinder,
  MatchBusBinder,
  FinishBinder,
  MasterBunder,
  CardTypeSoundBinder,
  FinishDialogBusBinder,
  AdRewardBinder,
  ReconnectBusBinder,
  EventBinder,
];
