// Unused: the application data for account/spare/plainLogin.ts, which logs in with a certificate.

import { AutoBind } from '../../framework';
import { IAppConfigration } from '../interfaces';

@AutoBind(IAppConfigration)
export class TestAppCfg implements IAppConfigration {
  cert = '';
  certType = -1;
  channel = '-1';
}
