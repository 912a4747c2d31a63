// Spare: the free red envelope, whose wait may have ended during a round, opens when the player is back in the hall.

import { objectMgr } from '../../../framework';
import { IFreeRedEnvelopePop } from '../../../hall/gifts/spare/interfaces';
import type { IQuitGameTri } from '../interfaces';

export class FreeRedEnterLobby implements IQuitGameTri {
  Run(): void {
    objectMgr.Single(IFreeRedEnvelopePop).onEnterLobby();
  }
}
