import { type Button, Component, log } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { type IExtractItem, IExtractItemTri, IRecordExtractReq, IRequestedTiers } from './interfaces';

/** Withdraws the selected tier. The server pays or refuses; messages/withdraw.ts tells the player which. */
export class GetCashBtnComp extends Component {
  getBtn!: Button;

  start(): void {
    this.getBtn.node.on('click', () => this.withdraw());
  }

  private withdraw(): void {
    log('cash');
    const { item } = objectMgr.Single(IExtractItemTri);
    if (!item) return;
    const { extract_id, extract_type } = item;
    objectMgr.Single(IRequestedTiers).add(item);
    send(IRecordExtractReq, { extract_id, extract_type });
  }
}

@AutoBind(IRequestedTiers)
export class RequestedTiers implements IRequestedTiers {
  private tiers: IExtractItem[] = [];

  add(tier: IExtractItem): void {
    this.tiers.push(tier);
  }

  next(): IExtractItem | undefined {
    return this.tiers.shift() ?? objectMgr.Single(IExtractItemTri).item;
  }

  Clear(): void {
    this.tiers = [];
  }
}
