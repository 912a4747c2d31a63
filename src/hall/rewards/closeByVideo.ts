/*
 * Switches the close button of a pop-up between closing it and starting its video. The first
 * switch looks up the video button and stores both actions on the node of the close button, and
 * later switches choose between them.
 */
import { Component } from '../../engine';
import { Action, AutoBind, objectMgr } from '../../framework';
import { IPopUpBus, PopupCloseBtn, type PopupType } from '../../toolkit';
import { IBeforeAdShow, IPopupCloseBus } from './interfaces';
import { AdButtonView } from './videoButton';

export function closeButtonOf(type: PopupType): PopupCloseBtn | undefined {
  const popup = objectMgr.Single(IPopUpBus).GetPopup(type);
  return popup instanceof Component ? popup.node.get(PopupCloseBtn) : undefined;
}

/** The two possible actions of a close button: closing the pop-up, or starting the video. */
export class ButtonActions extends Component {
  actions: Action[] = [];
}

/** Lets the close button start the same video as the pop-up's video button. */
export class AdButtonViewProvider extends Component {
  view?: AdButtonView;

  getAdButtonAction(): Action | undefined {
    // Searches the close button's node and its siblings, including everything below them. Only a
    // found view is remembered, so a failed search is repeated on the next call.
    this.view ??= this.node.parent?.children.flatMap(node => node.getAllBelow(AdButtonView))[0];
    const { view } = this;
    if (!view) return undefined;
    const action = new Action();
    action.Add(() => {
      objectMgr.Single(IBeforeAdShow).BeforeForceShow();
      view.ShowVideo();
    });
    return action;
  }
}

@AutoBind(IPopupCloseBus)
export class PopupLikeAwardBus implements IPopupCloseBus {
  SetActive(type: PopupType, active: boolean): void {
    const close = closeButtonOf(type);
    const actions = close && this.getActions(close);
    // Index 0 is the original action and index 1 the video. Without a video button, the close
    // button stays as it is.
    if (actions) close.buttonAction.onClick = actions[active ? 1 : 0]!;
  }

  private getActions(close: PopupCloseBtn): Action[] | undefined {
    const { node } = close;
    const known = node.get(ButtonActions);
    if (known) return known.actions;
    const video = this.getOrAddAdButtonViewProvider(close).getAdButtonAction();
    if (!video) return undefined;
    // The current `onClick` is the original one only before the first switch. Reading it again
    // later could save the video as the closing action, so stored actions are reused.
    const actions = [close.buttonAction.onClick, video];
    node.add(ButtonActions).actions = actions;
    return actions;
  }

  private getOrAddAdButtonViewProvider({ node }: Component): AdButtonViewProvider {
    return node.get(AdButtonViewProvider) ?? node.add(AdButtonViewProvider);
  }
}
