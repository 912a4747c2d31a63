import { animate, type ClipPlayer, Component, log, type SceneNode } from '../../engine';

/** Number of sectors on the wheel. */
export const SECTORS = 6;

export class TurnTableRotationAni extends Component {
  ground!: SceneNode;
  rewardLayer!: SceneNode;
  /** Number of full turns before the wheel stops. */
  turns!: number;
  /** Delay before the spin (`wait`) and duration of the spin (`turn`), in seconds. */
  times!: { wait: number; turn: number };

  reset(): void {
    this.ground.angle = 0;
    this.rewardLayer.angle = 0;
  }

  /** Spins the wheel clockwise until the sector at `ration` degrees is under the pointer. */
  rotation(ration: number, callBack: () => void): void {
    const { turns, times } = this;
    const turn = (node: SceneNode) =>
      animate(node)
        .wait(times.wait)
        .to({ angle: ration - turns * 360 }, times.turn, 'quartOut');
    turn(this.rewardLayer)
      .call(() => {
        log('缓动结束');
        callBack();
      })
      .start();
    turn(this.ground).start();
  }
}

/** Animates the lights on the rim of the wheel and the effects over the winning prize. */
export class TurnTableResultAni extends Component {
  selectedAni!: ClipPlayer;
  explodeAni!: ClipPlayer;
  pointAni!: ClipPlayer;

  onEnable(): void {
    this.selectedAni.node.active = false;
    this.explodeAni.node.active = false;
    this.playPointAniByName('animation1');
  }

  play(): void {
    for (const player of [this.selectedAni, this.explodeAni]) {
      player.node.active = true;
      player.set('animation', false);
    }
  }

  playPointAniByName(name: string): void {
    this.pointAni.set(name, true);
  }
}
