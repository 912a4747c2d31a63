import { AutoBind } from '../../framework';
import { ISimpleAIChatBus } from './interfaces';

/** Keeps the other players silent. `spare/smallTalk.ts` has an implementation that makes them talk. */
@AutoBind(ISimpleAIChatBus)
export class NoneAIChatBus implements ISimpleAIChatBus {
  Chat(): void {}
  Clear(): void {}
}
