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

/** The splash advertisement; account/initHost.ts shows it once. */
@AutoBind(ISplashAd)
export class SplashAd implements ISplashAd {
  Show(): void {
    tell('loadSplashAd', 1, 0); // hot start, bottom margin
  }

  Close(): void {
    tell('closeSplashAd');
  }
}
