/*
 * Copies the data of the current advertisement into a reward request before it is sent. The texts
 * are converted to bytes for the protocol.
 */
import { ToBytes } from '../../connection';
import { AutoBind, objectMgr } from '../../framework';
import { IAdManager, IRewardAd } from '../../host';
import { IVideoAdInfo, IVideoAdInfoSeter } from './interfaces';

@AutoBind(IVideoAdInfo)
export class VideoAdInfo implements IVideoAdInfo {
  cpm = 0;
  ad_id = '0';
  ad_source = '0';
  ad_close = '0';
  is_app = '0';
}

@AutoBind(IVideoAdInfoSeter)
export class VideoAdInfoSetter implements IVideoAdInfoSeter {
  Set(request: Parameters<IVideoAdInfoSeter['Set']>[0]): void {
    // With advertisements off, `ad` is undefined and every field falls back to 0 or empty bytes,
    // overwriting earlier values in the request.
    const ad = objectMgr.Single(IRewardAd).isUseAd ? objectMgr.Single(IAdManager).getAdInfo() : undefined;
    request.cpm = ad?.cpm ?? 0;
    request.ad_id = ToBytes(ad?.unitId ?? '');
    request.ad_source = ToBytes(ad?.source ?? '');
    request.ad_close = ToBytes(ad?.isClose ?? '');
    request.is_app = ToBytes(ad?.isApp ?? '');
  }
}
