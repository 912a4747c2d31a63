import { animate, Component, type Label, type SceneNode, stopAnimations } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { Fade } from './fade';
import { ITips, type ITipsParam } from './interfaces';

/** Shows one dialog at a time. A new dialog replaces the current one. */
@AutoBind(ITips)
export class Tips implements ITips {
  view?: TipsView;

  show(param: ITipsParam): void {
    const { view } = this;
    if (!view) return;
    param.confirmSrc ||= 'Confirm';
    param.cancelSrc ||= 'Cancel';
    const confirmed = param.confirmFunc;
    const confirm = () => {
      confirmed?.();
      // The callback may have opened another dialog, which has to stay open.
      if (view.onClickFunc === confirm) view.Hide();
    };
    param.confirmFunc = confirm;
    param.titleSrc ||= 'Tips';
    param.showSureBtn ??= true;
    view.paint(param);
    view.Show();
  }

  hide(): void {
    this.view?.Hide();
  }
}

/** The view of the dialog. All labels and buttons are optional. */
export class TipsView extends Component {
  titleSrc?: Label;
  contentSrc?: Label;
  concelSrc?: Label;
  confirmSrc?: Label;
  concelNode?: SceneNode;
  sureBtnNode?: SceneNode;
  /** The node that grows when the dialog opens and shrinks when it closes. */
  main?: SceneNode;
  /** Duration of the opening and the closing animation, in seconds. */
  growTime = 0;
  /** Height of the text above the centre of the dialog. Without buttons, the text is in the centre. */
  aboveButtons = 0;
  onClickFunc?: () => void;
  onCancelFunc?: () => void;

  onLoad(): void {
    const tips = objectMgr.Single(ITips);
    if (tips instanceof Tips) tips.view = this;
  }

  paint(param: ITipsParam): void {
    if (this.titleSrc) this.titleSrc.text = param.titleSrc ?? '';
    if (this.contentSrc) {
      this.contentSrc.text = param.content;
      const hasButtons = param.canCancel === true || param.showSureBtn === true;
      this.contentSrc.node.position = { x: 0, y: hasButtons ? this.aboveButtons : 0 };
    }
    if (this.concelSrc) this.concelSrc.text = param.cancelSrc ?? '';
    if (this.confirmSrc) this.confirmSrc.text = param.confirmSrc ?? '';
    if (this.concelNode) this.concelNode.active = param.canCancel === true;
    if (this.sureBtnNode) this.sureBtnNode.active = param.showSureBtn === true;
    this.onClickFunc = param.confirmFunc;
    this.onCancelFunc = param.cancelFunc;
  }

  Show(): void {
    this.node.active = true;
    this.node.get(Fade)?.ignoreTouches(); // also if the dialog replaces another one
    if (!this.main) return;
    stopAnimations(this.main);
    this.main.scale = { x: 0, y: 0 };
    animate(this.main)
      .to({ scale: { x: 1, y: 1 } }, this.growTime)
      .start();
  }

  /**
   * Hides the node at once, so that a closing dialog takes no touches. The `Fade` on the node keeps the dialog
   * visible during the closing animation.
   */
  Hide(): void {
    this.node.active = false;
    if (!this.main) return;
    stopAnimations(this.main);
    animate(this.main)
      .to({ scale: { x: 0, y: 0 } }, this.growTime)
      .start();
  }

  OnConfirm(): void {
    this.onClickFunc?.();
  }

  OnCancel(): void {
    this.Hide();
    this.onCancelFunc?.();
  }
}
