// Unused: the certificate that account/spare/plainLogin.ts sends to log in.

import { AutoBind } from '../../framework';
import { IAppConfigration } from '../interfaces';

@AutoBind(IAppConfigration)
export class TestAppCfg implements IAppConfigration {
  cert = '';
  certType = -1;
  channel = '-1';
}
