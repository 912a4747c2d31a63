// Spare: a button that leaves the table, and one whose text changes when it is clicked.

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
