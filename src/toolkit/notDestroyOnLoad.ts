import { Component, stage } from '../engine';

/** Keeps its node when another scene is loaded. */
export class NotDestroyOnLoad extends Component {
  start(): void {
    stage.keep(this.node);
  }
}
