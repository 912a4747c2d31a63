import { INorvikHeader, settings } from '../../connection';
import { log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IErrorReport } from './interfaces';

/** Timeout for a request to the log server, in seconds. */
const TIMEOUT = 10;

/** The text to log when a request fails, keyed by the name of the error. */
const failures: Record<string, string> = {
  TimeoutError: 'http_post: request time out.....',
  AbortError: 'http_post: request onabort......',
};

interface Report {
  uid: string;
  deviceId: string;
  content: string;
}

/** Sends each report in a separate request. Failed requests are not retried. */
@AutoBind(IErrorReport)
export class ErrorReport implements IErrorReport {
  reportError(content: string): void {
    const { user_id: uid, device_id: deviceId } = objectMgr.Single(INorvikHeader);
    const url = settings.logUrl;
    this.doPost(url, { uid, deviceId, content }).then(
      reply => log('请求服务端', url, '成功了', ...reply),
      error => console.error('请求服务端', url, '报错了!!!', 'sendData ==>', content, 'error ==>', error),
    );
  }

  /** Returns the HTTP status and the body of the reply. */
  private async doPost(url: string, body: Report): Promise<[status: number, text: string]> {
    if (!url) throw new Error('no log server configured'); // an empty URL would refer to the page itself
    const method = 'POST';
    const headers = { 'content-type': 'application/json' };
    log('HttpService, doHttp url=', url, ', method=', method);
    log('doHttp:headers = ', JSON.stringify(headers));
    log('doHttp:parmas = ', JSON.stringify({ ...body, deviceId: undefined })); // the device id is confidential
    const response = await fetch(encodeURI(url), {
      method,
      headers,
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(TIMEOUT * 1000),
    }).catch((error: Error) => {
      log(failures[error.name] ?? 'http_post: request onerror......');
      throw error;
    });
    if (!response.ok) throw new Error(`HTTP ${response.status}`);
    return [response.status, await response.text()];
  }
}
