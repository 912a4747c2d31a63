// Unused: red packets that fly between the seats after a round.

import { animate, build, Component, type Prefab, type SceneNode } from '../../../engine';
import { AutoBind, ComponentProxy, objectMgr, ProxyHelper } from '../../../framework';
import { ISoundBus } from '../../../toolkit';
import { ITokenViewBus } from '../../seats/interfaces';
import { IWinBus } from '../interfaces';
import { IFinishRedEffect } from './interfaces';

@AutoBind(IFinishRedEffect)
export class FinishRedEffectProxy extends ComponentProxy<IFinishRedEffect> implements IFinishRedEffect {
  Play(win: number): void {
    this.v?.Play(win);
  }
}

/** Makes items fly from one node to another node. */
export class ParticleAnim extends Component {
  itemPrefab!: Prefab;
  effectCount = 10;
  /** Flight time of a red packet, in seconds. When one arrives, the next one starts. */
  animTime = 0.5;

  Play(from: SceneNode, to: SceneNode): void {
    let left = this.effectCount;
    const timer = this.every(this.animTime, () => {
      this.fly(from, to);
      left--;
      if (left <= 0) timer.stop();
    });
  }

  private fly(from: SceneNode, to: SceneNode): void {
    const piece = build(this.itemPrefab);
    this.node.addChild(piece);
    piece.worldPosition = from.worldPosition;
    animate(piece)
      .to({ worldPosition: to.worldPosition }, this.animTime)
      .call(() => piece.destroy())
      .start();
  }
}

export class FinishRedEffect extends Component implements IFinishRedEffect {
  /** One node at each seat. The red packets fly between these nodes. */
  nodes: SceneNode[] = [];

  start(): void {
    ProxyHelper.AddTo(IFinishRedEffect, this);
  }

  Play(win: number): void {
    const seats = objectMgr.Single(ITokenViewBus);
    const sides = objectMgr.Single(IWinBus);
    const isWinner = (node: SceneNode) => sides.isWin(win, seats.getToken(node));
    const particles = this.node.get(ParticleAnim);
    for (const loser of this.nodes.filter(node => !isWinner(node))) {
      for (const winner of this.nodes.filter(isWinner)) particles?.Play(loser, winner);
    }
    this.after(0.7, () => objectMgr.Single(ISoundBus).Play({ url: 'audios/core/guideRedPackage' }));
  }
}
