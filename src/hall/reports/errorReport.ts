import { INorvikHeader, settings } from '../../connection';
import { log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IErrorReport } from './interfaces';

/** In seconds. */
const TIMEOUT = 10;

/** Posts each text for itself. Nobody waits for it, and a lost one is not sent again. */
@AutoBind(IErrorReport)
export class ErrorReport implements IErrorReport {
  reportError(content: string): void {
    const { user_id: uid, device_id: deviceId } = objectMgr.Single(INorvikHeader);
    const url = settings.logUrl;
    this.send(url, { uid, deviceId, content }).then(
      () => log('请求服务端', url, '成功了', content),
      error => console.error('请求服务端', url, '报错了!!!', 'sendData ==>', content, 'error ==>', error),
    );
  }

  private async send(url: string, body: object): Promise<void> {
    if (!url) throw new Error('the settings name no log server'); // the page itself would get it
    const { ok, status } = await fetch(encodeURI(url), {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(TIMEOUT * 1000),
    });
    if (!ok) throw new Error(`HTTP ${status}`);
  }
}
