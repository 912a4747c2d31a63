import { Component } from '../engine';

export interface HotUpdateModel {
  /** The files of this installation. */
  manifest: unknown;
  isRetry: boolean;
  retryCount: number;
}

export interface HotUpdateProgressModel {
  downloadedBytes: number;
  totalBytes: number;
  percent: string;
}

/** Compares the installed game with that of the update server. Where the game is a web page it is always new. */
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

  initOnLoad(): void {}

  initStart(): void {
    this.checkHandler?.(false, true, '', '', 0);
  }

  hotUpdate(): void {}
}
