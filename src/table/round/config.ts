import { AutoBind } from '../../framework/index';
import { IConfig } from './interfaces';

@AutoBind(IConfig)
export class Config implements IConfig {
  readonly maxPlayer = 3;
  readonly lastCardId = 3;
  readonly lastSmallCardId = 4;
}
