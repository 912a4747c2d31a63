import { Component, log } from '../../engine';
import { AssetsManager, type Manifest, type UpdateReport } from './download';
import { storage } from './storage';
import { compareVersions } from './version';

export interface HotUpdateModel {
  /** The manifest of the running version. */
  manifest: Manifest;
  isRetry: boolean;
  retryCount: number;
}

export interface HotUpdateProgressModel {
  downloadedBytes: number;
  totalBytes: number;
  /** The progress in percent, with two decimals. */
  percent: string;
}

/** Checks for an update and downloads it. */
export class HotUpdate extends Component {
  data?: HotUpdateModel;
  checkHandler?: (
    hasNew: boolean,
    isError: boolean,
    localVersion: string,
    newVersion: string,
    totalBytes: number,
    remoteRoot?: string,
  ) => void;
  progressHandler?: (progress: HotUpdateProgressModel) => void;
  failHandler?: () => void;
  passHandler?: () => void;
  successHandler?: () => void;

  private _retryCount = 0;
  private _updating = false;
  /** Undefined in a plain browser, which always loads the newest version anyway. */
  private _am?: AssetsManager;
  private m_newVersion = '';
  private m_localVersion = '';

  initOnLoad(): void {
    if (!this.data || !storage.isSupported) return;
    this._am = new AssetsManager(this.data.manifest, (a, b) => this.versionCompareHandle(a, b));
    log('HotUpdateSearchPaths', storage.searchPaths);
  }

  initStart(): void {
    const { _am } = this;
    if (!_am) {
      this.endCheck(false, true);
      return;
    }
    if (this._updating) {
      log('正在检测更新，或正在更新中...');
      return;
    }
    _am.onReport = report => this.onChecked(report);
    this.m_localVersion = _am.local.version;
    this._updating = true;
    _am.check();
  }

  /** Returns a negative number if `versionB`, the version on the server, is newer. */
  versionCompareHandle(versionA: string, versionB: string): number {
    this.m_newVersion = versionB;
    return compareVersions(versionA, versionB);
  }

  hotUpdate(): void {
    const { _am } = this;
    if (!_am || this._updating) return;
    _am.onReport = report => this.onUpdate(report);
    this._updating = true;
    _am.update();
  }

  private onChecked({ kind }: UpdateReport): void {
    if (kind === 'new version') this.endCheck(true, false);
    else if (kind === 'up to date') this.endCheck(false, false);
    else if (kind === 'manifest not found' || kind === 'manifest not usable') this.endCheck(false, true);
  }

  private endCheck(hasNew: boolean, isError: boolean): void {
    this.finish();
    const { _am, m_localVersion, m_newVersion } = this;
    const totalBytes = hasNew && _am ? _am.totalBytes : 0;
    this.checkHandler?.(hasNew, isError, m_localVersion, m_newVersion, totalBytes, _am?.local.packageUrl);
  }

  private onUpdate(report: UpdateReport): void {
    switch (report.kind) {
      case 'progress': {
        const { downloadedBytes, totalBytes } = report;
        const percent = ((100 * downloadedBytes) / totalBytes).toFixed(2);
        this.progressHandler?.({ downloadedBytes, totalBytes, percent });
        break;
      }
      case 'finished':
        this.updateFiles();
        this.successHandler?.();
        break;
      case 'file failed':
        console.warn(`update: ${report.file}: ${report.message}`);
        break;
      case 'failed':
        console.warn(`update: ${report.message}`);
        this.retry();
        break;
      case 'not stored':
        console.warn('hot Update 报错了...', report.message);
        this.fail();
        break;
      case 'up to date':
        this.finish();
        this.passHandler?.();
        break;
      case 'manifest not found':
      case 'manifest not usable':
        this.fail();
    }
  }

  private retry(): void {
    const { isRetry, retryCount } = this.data!;
    if (isRetry && ++this._retryCount <= retryCount) {
      this._am?.update();
      return;
    }
    log('超出重试次数, 跳过阶段');
    this.fail();
  }

  private fail(): void {
    this.finish();
    this.failHandler?.();
  }

  /** Ends the current check or download, and ignores its later reports. */
  private finish(): void {
    if (this._am) this._am.onReport = undefined;
    this._updating = false;
  }

  /** Registers the downloaded update, so that the next start uses it. */
  private updateFiles(): void {
    const { _am } = this;
    if (!_am) return;
    _am.onReport = undefined;
    storage.searchPaths = [...new Set([..._am.searchPaths, ...storage.searchPaths])];
  }
}
