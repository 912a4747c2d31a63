import { assets, Component, clock, log, SceneNode, type Sound, SoundSource, sound } from '../engine';
import { AutoBind } from '../framework';
import { ISoundBus, type ISoundModel } from './interfaces';

/** An effect that loads later than this many seconds is skipped, because it no longer fits what is on the screen. */
const MAX_DELAY = 2;

/** Plays clips by path. Several copies of a clip can play at the same time. */
@AutoBind(ISoundBus)
export class SoundBus implements ISoundBus {
  /** The sound sources for each path. Sources that have finished playing are reused. */
  protected audioSorceDic = new Map<string, SoundSource[]>();
  protected isMute = false;
  /** A node outside the scene, so that sounds continue when the scene changes. */
  private readonly holder = new SceneNode('audio');

  get Mute(): boolean {
    return this.isMute;
  }

  set Mute(mute: boolean) {
    this.isMute = mute;
    this.MuteInternal(mute);
  }

  Play(model: ISoundModel): void {
    if (this.isMute) return;
    const requested = clock.now();
    sound(model.url)
      .load()
      .then(clip => {
        if (model.loop || clock.now() - requested <= MAX_DELAY) this.playAsync(model, clip);
      }, console.error);
  }

  Stop(model: ISoundModel): void {
    for (const source of this.getSources(model.url)) source.stop();
  }

  PreLoad(model: ISoundModel): ISoundModel {
    sound(model.url).load().then(log, console.error);
    return model;
  }

  /** Plays a clip that has just loaded, unless the game has been muted in the meantime. */
  protected playAsync(model: ISoundModel, clip: Sound): void {
    if (!this.isMute) this.playAsyncInternal(model, clip);
  }

  protected playAsyncInternal(model: ISoundModel, clip: Sound): void {
    const source = this.getUnusedSorce(model.url);
    source.clip = clip;
    source.volume = model.valume || 1;
    source.loop = model.loop ?? false;
    source.play();
  }

  protected getUnusedSorce(url: string): SoundSource {
    const sources = this.getSources(url);
    const free = sources.find(source => !source.playing);
    if (free) return free;
    const source = this.holder.add(SoundSource);
    sources.push(source);
    return source;
  }

  protected getSources(url: string): SoundSource[] {
    const sources = this.audioSorceDic.get(url) ?? [];
    this.audioSorceDic.set(url, sources);
    return sources;
  }

  /** Muting stops all sounds. Unmuting restarts only the looping sounds. */
  protected MuteInternal(mute: boolean): void {
    for (const source of [...this.audioSorceDic.values()].flat()) {
      if (mute) source.stop();
      else if (source.loop) source.play();
    }
  }
}

/** Downloads sounds in the background, one at a time so that the game does not stutter. */
export class SoundPreloader extends Component {
  folders: string[] = [];

  start(): void {
    const paths = this.folders.flatMap(assets.list);
    const fetchNext = async () => {
      const path = paths.shift();
      if (!path) return;
      await sound(path).fetch().catch(console.error);
      this.after(0.05, fetchNext);
    };
    this.after(1, fetchNext);
  }
}
