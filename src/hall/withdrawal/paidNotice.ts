/*
 * Plays the toast after a successful withdrawal and sets the scroll position of the page. Callers
 * go through `ExtractScrollTri`, which forwards to the views that have registered in `start`. The
 * toast node hides itself again after a fixed time.
 */
import { animate, Component, type SceneNode, type ScrollArea } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IExtractPageBus, IExtractScrollTri, IExtractScrollView } from './interfaces';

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
    // Hides a toast that is still showing, so that it isn't there when the view is enabled again.
    this.toastNode.active = false;
  }

  resetScrollPos(): void {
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
      .start();
    // Runs alongside the growth animation, not after it. The 3 seconds include the 0.3 seconds of
    // growing, so the toast has its full size for about 2.7 seconds.
    animate(node)
      .wait(3)
      .call(() => {
        node.active = false;
      })
      .start();
  }
}
