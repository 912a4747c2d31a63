import { AutoBind } from '../../framework';
import { IConfig } from './interfaces';

@AutoBind(IConfig)
export class Config implements IConfig {
  readonly maxPlayer = 3;
  readonly lastCardId = 3;
  readonly lastSmallCardId = 4;
}
