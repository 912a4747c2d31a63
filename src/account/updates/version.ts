import { Component, type Label } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IVersion } from '../interfaces';

const numbersIn = (version: string) => version.split('.').map(part => Number.parseInt(part, 10));

/** Below 0 if `b` is newer: by its numbers, or because it has more of them. */
export function compareVersions(a: string, b: string): number {
  const [old, fresh] = [numbersIn(a), numbersIn(b)];
  for (const [i, part] of old.entries()) {
    const step = part - (fresh[i] ?? 0);
    if (step) return step;
  }
  return fresh.length > old.length ? -1 : 0;
}

/** What a newer version asks of the player. */
export interface VersionRules {
  /** Another game: it has to be installed anew. */
  isBig: boolean;
  /** He may not go on playing the old one if the update cannot be checked. */
  force: boolean;
  /** One of the versions is none. */
  error: boolean;
  /** It can be fetched without asking him. */
  direct: boolean;
}

export class VersionHelper {
  /** Compares the parts as texts; the fourth never counts. */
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
