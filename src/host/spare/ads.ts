// Unused: banner, image and full-screen advertisements.

import { AutoBind } from '../../framework';
import { tell } from '../hostCalls';
import { IBannerAd, IImgAd, IInsertAd } from '../interfaces';

/**
 * Keeps no state: each method goes straight to the host, and the caller decides when to load, show
 * and close the banner.
 */
@AutoBind(IBannerAd)
export class BannerAd implements IBannerAd {
  PreLoad(): void {
    tell('preLoadBannerAd', 500, 500);
  }

  Show(): void {
    tell('showBannerAd', 0, 0, 500, 500, 5000, 500); // margins (left, top, right, bottom), width, height
  }

  Close(): void {
    tell('closeBannerAd');
  }
}

@AutoBind(IImgAd)
export class ImgAd implements IImgAd {
  PreLoad(): void {
    tell('preLoadImgAd');
  }

  Show(): void {
    tell('showImgAd', 0); // top margin
  }

  Close(): void {
    tell('closeImgAd');
  }
}

/**
 * Offers only `Show`; the game cannot preload or close this advertisement through the class.
 */
@AutoBind(IInsertAd)
export class InsertAd implements IInsertAd {
  Show(): void {
    tell('showInsertAd');
  }
}
