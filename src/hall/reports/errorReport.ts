import { INorvikHeader, settings } from '../../connection';
import { log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IErrorReport } from './interfaces';

/** Seconds to wait for the log server. */
const TIMEOUT = 10;

/** Posts each report in a request of its own, without retries. */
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
    if (!url) throw new Error('no log server configured'); // an empty URL would post to the page itself
    const { ok, status } = await fetch(encodeURI(url), {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(TIMEOUT * 1000),
    });
    if (!ok) throw new Error(`HTTP ${status}`);
  }
}
