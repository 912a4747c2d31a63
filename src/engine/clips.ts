import { lerp } from './animate';
import { Component } from './component';
import { type EaseName, easing } from './easing';
import { guard } from './lifecycle';
import type { Point } from './matrix';
import type { SceneNode } from './node';

/** `time` is in seconds. `ease` applies until the next keyframe. */
type Keyframe<V> = readonly [time: number, value: V, ease?: EaseName];

/** Animates a property of the node at the path `node`. The path "." leads to the clip player's own node. */
export type Track = { readonly node: string } & (
  | { readonly set: 'position' | 'scale'; readonly keys: readonly Keyframe<Point>[] }
  | { readonly set: 'angle' | 'angleY' | 'opacity'; readonly keys: readonly Keyframe<number>[] }
  | { readonly set: 'active'; readonly keys: readonly Keyframe<boolean>[] }
);

export interface Clip {
  readonly length: number;
  readonly tracks?: readonly Track[];
}

/** The active clip players. The others do not advance their clips. */
const players = new Set<ClipPlayer>();

/** Plays named clips, one at a time. A clip can animate the component's node and its descendants. */
export class ClipPlayer extends Component {
  clips: Readonly<Record<string, Clip>> = {};
  /** Name of the clip that starts when the component is first enabled, unless `set` was called before. */
  autoplay = '';
  /** Whether `play` and `autoplay` repeat the clip. */
  loop = false;
  paused = false;
  /** Called at the end of a clip, and after each repetition. The callback may start another clip. */
  onComplete?: () => void;

  private clip?: Clip;
  private tracks: { node: SceneNode; track: Track }[] = [];
  private repeats = false;
  private time = 0;

  /** Plays a clip from the beginning. The current clip stops without calling `onComplete`. */
  set(name: string, loop: boolean): void {
    if (!name || !this.alive) return;
    this.autoplay = '';
    this.clip = this.clips[name];
    if (!this.clip) {
      console.warn(`${this.node.path} has no clip "${name}"`);
      // An empty clip replaces the missing one, so that `onComplete` is still called.
      this.clip = { length: 1 };
    }
    this.tracks = [];
    for (const track of this.clip.tracks ?? []) {
      const node = track.node === '.' ? this.node : this.node.find(track.node);
      if (node) this.tracks.push({ node, track });
      else console.warn(`Clip "${name}" of ${this.node.path} refers to a missing node "${track.node}"`);
    }
    this.repeats = loop;
    this.time = 0;
    this.pose();
  }

  play(name: string): void {
    this.set(name, this.loop);
  }

  onEnable(): void {
    players.add(this);
    this.play(this.autoplay);
  }

  onDisable(): void {
    players.delete(this);
  }

  /** @internal */
  advance(dt: number): void {
    const { clip } = this;
    if (!clip || this.paused) return;
    this.time += dt;
    const done = this.time >= clip.length;
    if (done && this.repeats && clip.length > 0) this.time %= clip.length;
    this.pose();
    if (!done) return;
    if (!this.repeats) this.clip = undefined;
    this.onComplete?.();
  }

  private pose(): void {
    for (const { node, track } of this.tracks) pose(node, track, this.time);
  }
}

function pose(node: SceneNode, track: Track, time: number): void {
  switch (track.set) {
    case 'position':
    case 'scale':
      node[track.set] = valueAt(track.keys, time, lerp);
      break;
    case 'active':
      node.active = valueAt(track.keys, time, from => from);
      break;
    default:
      node[track.set] = valueAt(track.keys, time, lerp);
  }
}

function valueAt<V>(
  keys: readonly Keyframe<V>[],
  time: number,
  interpolate: (from: V, to: V, t: number) => V,
): V {
  const next = keys.findIndex(([at]) => at > time);
  const [from, value, ease] = keys.at(next < 0 ? -1 : Math.max(0, next - 1))!;
  if (next <= 0) return value;
  const [to, target] = keys[next]!;
  return interpolate(value, target, easing(ease)((time - from) / (to - from)));
}

export function advanceClips(dt: number): void {
  for (const player of players) {
    guard(
      () => `clip of ${player.node.path}`,
      () => player.advance(dt),
    );
  }
}
