// Start-up: checks for an update, then loads the scene "loadingScene". Next: account/loadingScene.ts.

import { channels } from '../../../release.json';
import { settings } from '../../connection';
import { app, Component, device, type Label, log, type SceneNode, stage } from '../../engine';
import { IResLoader, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { IAsscesLoadingProcesser, IVersion } from '../interfaces';
import type { Manifest } from './download';
import { HotUpdate, type HotUpdateProgressModel } from './hotUpdate';
import { startAttempts } from './startAttempts';
import { VersionHelper } from './version';

/** Maximum number of retries after a failed download. */
const DOWNLOAD_RETRIES = 10;

/** Checks for an update. version.ts decides whether the update is mandatory, optional or silent. */
export class LaunchScene extends Component {
  info!: Label;
  alertView!: SceneNode;
  /** The distribution channel of the game. Each channel has its own manifest. */
  channel = 'other';

  start(): void {
    startAttempts.reset();
    const update = this.node.add(HotUpdate);
    if (device.os === 'android') {
      const channel = objectMgr.Single(ISdkLogin).GetChannelName();
      if (channels.includes(channel)) this.channel = channel;
    }
    objectMgr.Single(IResLoader).Load<Manifest>(
      `hotupdate/project_${this.channel}`,
      manifest => this.check(update, manifest),
      error => {
        log('版本文件问题', error instanceof Error ? error.message : error);
        this.jumpHotUp();
      },
    );
    objectMgr.Single(IAsscesLoadingProcesser).setActive(false);
  }

  private check(update: HotUpdate, manifest: Manifest): void {
    update.data = { manifest, isRetry: true, retryCount: DOWNLOAD_RETRIES };
    update.checkHandler = (hasNew, isError, localVersion, newVersion) =>
      this.onCheck(update, hasNew, isError, localVersion, newVersion);
    update.progressHandler = progress => this.onProgress(progress);
    update.failHandler = () => this.jumpHotUp();
    update.passHandler = () => this.jumpHotUp();
    update.successHandler = () => app.restart();
    update.initOnLoad();
    update.initStart();
  }

  private onCheck(
    update: HotUpdate,
    hasNew: boolean,
    isError: boolean,
    localVersion: string,
    newVersion: string,
  ): void {
    Object.assign(objectMgr.Single(IVersion), { localVersion, version: newVersion });
    this.info.text = '检测更新中';
    const { error, force, isBig, direct } = VersionHelper.parseVersion(localVersion, newVersion);
    const goOn = () => this.jumpHotUp();
    const quit = () => this.exitGame();
    // `HotUpdate` only knows the new version after a successful check. A failed check therefore counts as `error`, and
    // the alert about a forced update never appears.
    if (error) goOn();
    else if (isError && force) this.setAlertInfo('强制更新版本，不能跳过', quit);
    else if (isError || !hasNew) goOn();
    else if (isBig) this.setAlertInfo('请下载新包，跳过更新无法继续游戏', quit);
    else if (direct) this.hotUpdate(update);
    else this.setAlertInfo('当前版本不是最新版本，是否进行更新？', goOn);
  }

  private onProgress({ downloadedBytes, totalBytes }: HotUpdateProgressModel): void {
    this.info.text = '资源更新中...';
    const share = downloadedBytes / totalBytes;
    const ratio = share > 0.98 ? 1 : share;
    objectMgr.Single(IAsscesLoadingProcesser).Process({ braRatio: ratio, ratioText: ratio * 100 });
  }

  private hotUpdate(update: HotUpdate): void {
    this.info.text = '开始更新';
    objectMgr.Single(IAsscesLoadingProcesser).setActive(true);
    log('开始热更');
    update.hotUpdate();
  }

  /** Shows an alert with a link to the download page. */
  private setAlertInfo(text: string, second: () => void): void {
    this.alertView.active = true;
    const alert = this.alertView.get(HotUpAlertView);
    alert?.setLableContent(text);
    alert?.setBtnClickCallBack(() => this.gotoDownLoad(), second);
  }

  private gotoDownLoad(): void {
    const { updateUrl, downloadPackage } = settings;
    app.open(`${updateUrl}/newest?package_name=${downloadPackage}&channel_name=${this.channel}`);
  }

  private exitGame(): void {
    this.alertView.active = false;
    app.end();
  }

  private jumpHotUp(): void {
    this.alertView.active = false;
    stage.load('loadingScene');
  }
}

/** An alert with a link to the download page. */
export class HotUpAlertView extends Component {
  content!: Label;
  updateBtn!: SceneNode;
  jumpBtn!: SceneNode;
  updateCallBack?: () => void;
  jumpCallBack?: () => void;

  start(): void {
    this.updateBtn.on('click', () => this.updateCallBack?.());
    this.jumpBtn.on('click', () => this.jumpCallBack?.());
  }

  setLableContent(text: string): void {
    this.content.text = text;
  }

  setBtnClickCallBack(confirm: () => void, second: () => void): void {
    this.updateCallBack = confirm;
    this.jumpCallBack = second;
  }
}
