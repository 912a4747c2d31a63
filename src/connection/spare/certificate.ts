// Spare: the certificate for a login method that the game does not use.

import { AutoBind } from '../../framework';
import { IAppConfigration } from '../interfaces';

@AutoBind(IAppConfigration)
export class TestAppCfg implements IAppConfigration {
  cert = '';
  certType = -1;
  channel = '-1';
}
