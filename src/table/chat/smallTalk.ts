import { AutoBind } from '../../framework';
import { ISimpleAIChatBus } from './interfaces';

/** The other seats say nothing. `spare/smallTalk.ts` has an implementation that talks. */
@AutoBind(ISimpleAIChatBus)
export class NoneAIChatBus implements ISimpleAIChatBus {
  Chat(): void {}
  Clear(): void {}
}
