import { Component, type Label } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IVersion } from '../interfaces';

const numbersIn = (version: string) => version.split('.').map(part => Number.parseInt(part, 10));

/** Returns a negative number if `b` is newer than `a`. Version 1.10 is newer than 1.9. */
export function compareVersions(a: string, b: string): number {
  const [old, fresh] = [numbersIn(a), numbersIn(b)];
  for (const [i, part] of old.entries()) {
    const step = part - (fresh[i] ?? 0);
    if (step) return step;
  }
  return fresh.length > old.length ? -1 : 0;
}

/** How the game handles an update. */
export interface VersionRules {
  /** Whether the player has to install a new version of the Android application. */
  isBig: boolean;
  /** Whether the first or the second part of the version differs. */
  force: boolean;
  /** Whether one of the version strings is invalid. */
  error: boolean;
  /** Whether the update is downloaded without asking the player. */
  direct: boolean;
}

export class VersionHelper {
  /** Compares only the first three parts of the versions. */
  static parseVersion(version: string, newVersion: string): VersionRules {
    const old = VersionHelper.getVersionData(version);
    const fresh = VersionHelper.getVersionData(newVersion);
    const rules = { isBig: false, force: false, error: old.error || fresh.error, direct: false };
    if (rules.error) return rules;
    rules.isBig = old.big !== fresh.big;
    rules.force = rules.isBig || old.force !== fresh.force;
    rules.direct = !rules.force || old.silent !== fresh.silent;
    return rules;
  }

  static getVersionData(version: string): { big: string; force: string; silent: string; error: boolean } {
    const [big = '', force = '', silent = '', rest] = version.split('.');
    return { big, force, silent, error: rest === undefined };
  }
}

@AutoBind(IVersion)
export class Version extends IVersion {}

export class VersionView extends Component {
  versionTxt!: Label;

  set version(version: string) {
    this.versionTxt.text = version;
  }

  start(): void {
    this.version = objectMgr.Single(IVersion).localVersion ?? '';
  }
}
