// Unused: offers the free red packet in the hall if its waiting time has ended during a round.

import { objectMgr } from '../../../framework';
import { IFreeRedEnvelopePop } from '../../../hall/gifts/spare/interfaces';
import type { IQuitGameTri } from '../interfaces';

export class FreeRedEnterLobby implements IQuitGameTri {
  Run(): void {
    objectMgr.Single(IFreeRedEnvelopePop).onEnterLobby();
  }
}
