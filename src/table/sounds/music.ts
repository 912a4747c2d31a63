import type { Sound } from '../../engine';
import { AutoBind } from '../../framework';
import { type ISoundModel, SoundBus } from '../../toolkit';
import { AppUIType } from '../round/interfaces';
import { IBgmBus } from './interfaces';

/** Plays the background music, which can be muted separately from the sound effects. */
@AutoBind(IBgmBus)
export class BgmBus extends SoundBus implements IBgmBus {
  private readonly _models = new Map<AppUIType, ISoundModel>([
    [AppUIType.Game, { url: 'audios/game/sound/bgm', loop: true }],
    [AppUIType.Lobby, { url: 'audios/core/datingBGM', loop: true }],
  ]);
  private _currentType = AppUIType.None;

  PlayByType(type: AppUIType): void {
    if (type === this._currentType) return;
    this._currentType = type;
    if (!this.isMute) this.playInternal();
  }

  /** Unmuting restarts the music from the beginning. */
  protected override MuteInternal(mute: boolean): void {
    if (mute) super.MuteInternal(mute);
    else this.playInternal();
  }

  /** Ignores a loaded clip that is already playing or is no longer wanted. */
  protected override playAsync(model: ISoundModel, clip: Sound): void {
    const isWanted = model === this._models.get(this._currentType);
    if (isWanted && !this.getSources(model.url).some(source => source.playing)) super.playAsync(model, clip);
  }

  private playInternal(): void {
    for (const [type, model] of this._models) {
      this.Stop(model);
      if (type === this._currentType) this.Play(model);
    }
  }
}
