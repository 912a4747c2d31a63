/*
 * Handles the buttons that open the withdrawal page and withdraw a tier, as well as the page's
 * scroll position and success toast. The open button stores its id in `openFrom`, which later
 * decides where the page scrolls to. `ExtractScrollTri` passes calls on to the registered scroll
 * views, so callers need no reference to them.
 */
import { animate, type Button, Component, clock, log, type SceneNode, type ScrollArea } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { IOwnUserBus, IUserView } from '../../table/seats/interfaces';
import {
  IExtractItemTri,
  IExtractPageBus,
  IExtractReq,
  IExtractScrollTri,
  IExtractScrollView,
  IRecordExtractReq,
  IRequestedTiers,
} from './interfaces';

/** In seconds. */
const REPAINT_DELAY = 1;

/** Leads to the withdrawal page, which opens when the server answers. */
export class OpenExtractBtnComp extends Component {
  openBtn!: Button;
  /** With 1 the page selects the first tier that it shows, else the first one of the server's list. */
  extractBtnId = 0;

  start(): void {
    this.openBtn.node.on('click', () => {
      objectMgr.Single(IExtractPageBus).openFrom = this.extractBtnId;
      log(objectMgr.GetNewedObjects(IUserView));
      send(IExtractReq);
      // Runs after the fixed delay whether or not the server has answered.
      clock.after(REPAINT_DELAY, () => objectMgr.Single(IOwnUserBus).Update());
    });
  }
}

/** Withdraws the selected tier; the server decides whether that is possible. */
export class GetCashBtnComp extends Component {
  getBtn!: Button;

  start(): void {
    this.getBtn.node.on('click', () => this.withdraw());
  }

  private withdraw(): void {
    log('cash');
    const { item } = objectMgr.Single(IExtractItemTri);
    // Without a selected tier, the click sends nothing.
    if (!item) return;
    const { extract_id, extract_type } = item;
    // Noted before the request goes out, so that the tier is on record by the time an answer can
    // arrive.
    objectMgr.Single(IRequestedTiers).add(item);
    send(IRecordExtractReq, { extract_id, extract_type });
  }
}

@AutoBind(IExtractScrollTri)
export class ExtractScrollTri implements IExtractScrollTri {
  playToastAni(): void {
    for (const view of objectMgr.GetNewedObjects(IExtractScrollView)) view.playToastAni();
  }

  scrollPage(): void {
    for (const view of objectMgr.GetNewedObjects(IExtractScrollView)) view.resetScrollPos();
  }
}

export class ExtractScrollView extends Component implements IExtractScrollView {
  scroll!: ScrollArea;
  toastNode!: SceneNode;

  start(): void {
    objectMgr.AddToNewed(IExtractScrollView, this);
  }

  onDisable(): void {
    // Keeps a toast that was cut short from showing when the page opens again.
    this.toastNode.active = false;
  }

  resetScrollPos(): void {
    // Any value other than 1, including undefined, scrolls to the bottom.
    if (objectMgr.Single(IExtractPageBus).openFrom === 1) this.scroll.toTop();
    else this.scroll.toBottom();
  }

  playToastAni(): void {
    this.toastNode.get(ExtractToastAutoClose)?.show();
  }
}

export class ExtractToastAutoClose extends Component {
  show(): void {
    const { node } = this;
    node.scale = { x: 0.1, y: 0.1 };
    node.active = true;
    animate(node)
      .to({ scale: { x: 1, y: 1 } }, 0.3, 'sineOut')
      .go();
    // Runs alongside the growth above, not after it: the toast grows for 0.3 seconds, then stays
    // at full size for about 2.7 seconds.
    animate(node)
      .wait(3)
      .call(() => {
        node.active = false;
      })
      .go();
  }
}
