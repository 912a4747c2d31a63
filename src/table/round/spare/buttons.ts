// Spare: a button that leaves the table, one whose text changes when it is clicked, and a mark for one that starts.

import { Component, clock, type SceneNode } from '../../../engine';
import { objectMgr } from '../../../framework';
import { OperationView } from '../../../toolkit';
import { IQuitGameTri } from '../interfaces';

export class QuitGameBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => objectMgr.Single(IQuitGameTri).Run());
  }
}

/** Gives a button another text after its first click. */
export class ChangeBtnTxt extends Component {
  preNode!: SceneNode;
  curNode!: SceneNode;

  start(): void {
    this.curNode.active = false;
    this.node.get(OperationView)?.onClick.Add(() =>
      clock.after(1, () => {
        this.preNode.active = false;
        this.curNode.active = true;
      }),
    );
  }
}

/** Marks a button of a menu that starts a round; what it does is up to the parts beside it. */
export class MenuStartBtn extends Component {}
