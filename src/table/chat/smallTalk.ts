import { AutoBind } from '../../framework';
import { ISimpleAIChatBus } from './interfaces';

/** The other seats keep quiet. */
@AutoBind(ISimpleAIChatBus)
export class NoneAIChatBus implements ISimpleAIChatBus {
  Chat(): void {}
  Clear(): void {}
}
