/*
 * Applies the stored settings for music, sound effects, vibration and barrage to the services that
 * carry them out. The methods read the stored value on each call, so a change has to be stored
 * before the matching method runs.
 */
import { AutoBind, objectMgr } from '../framework';
import { IMarquessProcesser } from '../hall/marquees/interfaces';
import { ISdkLogin } from '../host';
import { IBgmBus } from '../table/sounds/interfaces';
import { ISoundBus } from '../toolkit';
import { IClinetLocalData, ISetingGame } from './interfaces';

const stored = () => objectMgr.Single(IClinetLocalData);

@AutoBind(ISetingGame)
export class SetingGame implements ISetingGame {
  updateAll(): void {
    this.updateMusic();
    this.updateSoundEffect();
    this.updateVibrator();
    this.updateBarrage();
  }

  updateMusic(): void {
    // The setting says whether to play and the bus whether to be silent, hence the negation.
    objectMgr.Single(IBgmBus).Mute = !stored().getIsPlayMiusc();
  }

  updateSoundEffect(): void {
    objectMgr.Single(ISoundBus).Mute = !stored().getIsSoundEffect();
  }

  updateVibrator(): void {
    const phone = objectMgr.Single(ISdkLogin);
    if (stored().getIsVibrator()) phone.OpenVibrator();
    else phone.CloseVibrator();
  }

  updateBarrage(): void {
    const marquees = objectMgr.Single(IMarquessProcesser);
    if (stored().getIsBarrage()) marquees.openBarrage();
    else marquees.closeBarrage();
  }
}
