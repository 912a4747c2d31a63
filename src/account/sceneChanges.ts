/*
 * Changes scenes through the engine's stage, recognises the hall by the scene name 'main', and
 * hands entry to the hall to the bound IJumpToMain, which may first require identity verification.
 */
import type { LoginReply } from '../connection';
import { stage } from '../engine';
import { AutoBind, type INet, objectMgr } from '../framework';
import { IJumpSceneManager, IJumpToMain } from './interfaces';

@AutoBind(IJumpSceneManager)
export class JumpSceneManager implements IJumpSceneManager {
  jumpMaiin(net: INet, proto: LoginReply): void {
    objectMgr.Single(IJumpToMain).jumpMaiin(net, proto);
  }

  jumpLoading(cb?: () => void): void {
    stage.load('loadingScene', cb);
  }

  jumpHotupdate(): void {
    stage.load('hotupdate');
  }

  isinMain(): boolean {
    return stage.sceneName === 'main';
  }
}
