/*
 * Binds two thin services to their interfaces. `init` must come before `initOtherSDK`, because the
 * host answers the latter through the callbacks that the shared `IAdManager` installs.
 */
import { AutoBind, objectMgr } from '../framework';
import { tell } from './hostCalls';
import { IAdManager, IInitAd, ISplashAd } from './interfaces';

@AutoBind(IInitAd)
export class InitAd implements IInitAd {
  init(): void {
    objectMgr.Single(IAdManager).init();
  }

  initOtherSDK(): void {
    tell('initOtherSDK');
  }
}

/** The advertisement on the splash screen. */
@AutoBind(ISplashAd)
export class SplashAd implements ISplashAd {
  Show(): void {
    tell('loadSplashAd', 1, 0); // isHotStart, bottom margin
  }

  Close(): void {
    tell('closeSplashAd');
  }
}
