import { Component, type Label } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IVersion } from '../interfaces';

@AutoBind(IVersion)
export class Version extends IVersion {}

/** Shows the installed version. */
export class VersionView extends Component {
  versionTxt!: Label;

  set version(version: string) {
    this.versionTxt.text = version;
  }

  start(): void {
    this.version = objectMgr.Single(IVersion).localVersion ?? '';
  }
}
