import { AutoBind } from '../../framework';
import { IConfig, Place } from './interfaces';

@AutoBind(IConfig)
export class Config implements IConfig {
  readonly maxPlayer = 3;
  readonly lastCardId = Place.BottomCards;
  readonly lastSmallCardId = Place.BottomStrip;
}
