/*
 * Keeps the player's settings, consent and login between starts. The switches are stored as the
 * texts 'true' and 'false' and read back through one strict comparison, while the token goes
 * through loginToken, which holds it in memory and encrypts it for storage. On a first start,
 * init() has to run before the settings are read, since a switch without an entry counts as off.
 */
import { log, store } from '../engine';
import { AutoBind } from '../framework';
import { IClinetLocalData } from './interfaces';
import { loginToken } from './loginToken';

const firstRunDone = 'isUseringDefaultConfig';

@AutoBind(IClinetLocalData)
export class ClinetLocalData implements IClinetLocalData {
  init(): void {
    if (store.get(firstRunDone)) {
      log('以初始化本地设置');
      return;
    }
    this.setIsPlayMiusc(true);
    this.setIsSoundEffect(true);
    this.setIsVibrator(true);
    this.setIsBarrage(true);
    store.set(firstRunDone, 'true'); // last, so that the next start repeats an interrupted setup
  }

  setUserId(userId: string): void {
    store.set('userId', userId);
  }
  getUserId(): string | null {
    return store.get('userId');
  }

  setToken(token: string): void {
    loginToken.set(token);
  }
  /**
   * Reads memory, not the store: after a start the result is null until loginToken.load() has read
   * the token or a new one is set.
   */
  getToken(): string | null {
    return loginToken.get();
  }

  setAgreePrivaty(agreed: boolean): void {
    store.set('agreePrivaty', String(agreed));
  }
  getAgreePrivaty(): boolean {
    return isOn('agreePrivaty');
  }

  setIsPlayMiusc(on: boolean): void {
    store.set('isPlayMiusc', String(on));
  }
  getIsPlayMiusc(): boolean {
    return isOn('isPlayMiusc');
  }

  setIsSoundEffect(on: boolean): void {
    store.set('isSoundEffect', String(on));
  }
  getIsSoundEffect(): boolean {
    return isOn('isSoundEffect');
  }

  setIsVibrator(on: boolean): void {
    store.set('isVibrator', String(on));
  }
  getIsVibrator(): boolean {
    return isOn('isVibrator');
  }

  setIsBarrage(on: boolean): void {
    store.set('isBarrage', String(on));
  }
  getIsBarrage(): boolean {
    return isOn('isBarrage');
  }

  clearLoginData(): void {
    this.clearUserIdTokenData();
    store.remove('agreePrivaty');
  }

  /**
   * Removes the id and the token together but keeps the consent, so that a lost login does not
   * count as refused terms.
   */
  clearUserIdTokenData(): void {
    store.remove('userId');
    loginToken.clear();
  }

  clearSetingData(): void {
    for (const key of ['isPlayMiusc', 'isSoundEffect', 'isVibrator', 'isBarrage']) store.remove(key);
  }

  clearAllData(): void {
    this.clearLoginData();
    this.clearSetingData();
  }
}

/**
 * A missing key gives null and therefore false, as does any other spelling, such as 'TRUE'.
 */
function isOn(key: string): boolean {
  return store.get(key) === 'true';
}
