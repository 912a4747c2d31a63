import { ReconnectBusBinder } from './connection';
import { EventBinder } from './hall/reports/analytics';
import { FinishDialogBusBinder } from './hall/settlement/offers';
import { AdRewardBinder } from './hall/settlement/videoReward';
import { MasterBunder } from './table/bidding/landlord';
import { FinishBinder } from './table/round/endOfRound';
import { MatchBusBinder } from './table/round/matching';
import { QuitGameTriBinder } from './table/round/quitWindow';
import { StartGameBinder } from './table/round/start';
import { CardTypeSoundBinder } from './table/sounds/voices';

/**
 * What listens to the events of a round, made once by account/startUp.ts: first come, first called. So a
 * window opens before the offers that follow it, and sounds come after what they go with.
 */
export const binders = [
  StartGameBinder,
  MatchBusBinder,
  FinishBinder,
  MasterBunder,
  CardTypeSoundBinder,
  FinishDialogBusBinder,
  AdRewardBinder,
  QuitGameTriBinder,
  ReconnectBusBinder,
  EventBinder,
];
