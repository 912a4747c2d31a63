// Unused: offers the free red packet when the player returns to the hall.

import { objectMgr } from '../../../framework';
import { IFreeRedEnvelopePop } from '../../../hall/gifts/spare/interfaces';
import type { IQuitGameTri } from './interfaces';

export class FreeRedEnterLobby implements IQuitGameTri {
  Run(): void {
    objectMgr.Single(IFreeRedEnvelopePop).onEnterLobby();
  }
}
