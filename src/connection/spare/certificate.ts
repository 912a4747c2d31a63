// Unused: the certificate for the login in account/spare/plainLogin.ts.

import { AutoBind } from '../../framework';
import { IAppConfigration } from '../interfaces';

@AutoBind(IAppConfigration)
export class TestAppCfg implements IAppConfigration {
  cert = '';
  certType = -1;
  channel = '-1';
}
