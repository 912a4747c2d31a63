import { Component, stage } from '../engine';

/** Its node outlives every scene. */
export class NotDestroyOnLoad extends Component {
  start(): void {
    stage.keep(this.node);
  }
}
