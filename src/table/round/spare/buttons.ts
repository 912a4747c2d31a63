// Unused: a button that leaves the table, a button whose label changes after a click, and a start button.

import { Component, clock, type SceneNode } from '../../../engine';
import { objectMgr } from '../../../framework';
import { OperationView } from '../../../toolkit';
import { IQuitGameTri } from './interfaces';

export class QuitGameBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => objectMgr.Single(IQuitGameTri).Run());
  }
}

/** Changes the text of a button one second after a click. */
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

/** Marks a menu button that starts a round. */
export class MenuStartBtn extends Component {}
