/*
 * Counts down the seconds of a turn beside the seat that has to act. `CountDownBus` owns the
 * single timer; on each change it hides all clocks and passes the model to the views with the same
 * id. One view bus then sets the text and visibility, the other starts or clears the alarm. The
 * views add themselves to the registry in `start` and take no part in the counting.
 */
import { clock, type Label, type Timer } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr, TypeHelper } from '../../framework';
import { ActivableView, AnimView, IActivableViewBus } from '../../toolkit';
import { IConfig, IOwnTokenBus, ITokenViewBus, Place } from '../seats/interfaces';
import { TokenableView } from '../seats/places';
import { IGameSound } from '../sounds/interfaces';
import {
  ICountDownAnimView,
  ICountDownAnimViewBus,
  ICountDownBus,
  ICountDownModel,
  ICountDownView,
  ICountDownViewBus,
  ISystemOpState,
} from './interfaces';

@AutoBind(ICountDownModel)
export class CountDownModel implements ICountDownModel {
  constructor(
    public id: number = Place.Nobody,
    public lastTime = 0,
  ) {}
}

/** Only displays the remaining time. The server enforces the time limit. */
@AutoBind(ICountDownBus)
export class CountDownBus implements ICountDownBus {
  /**
   * Set exactly while a countdown runs; `isRunning` relies on `stop` resetting it.
   */
  private counterId?: Timer;

  get isRunning(): boolean {
    return this.counterId !== undefined;
  }

  Process(modle: ICountDownModel): void {
    this.show(modle);
    this.stop();
    // The previous timer has been stopped by now, so two countdowns never run side by side. A time
    // of 0 only updates the views and starts no timer.
    if (modle.lastTime > 0) this.counterId = clock.every(1, () => this.tick(modle));
  }

  Clear(): void {
    const { maxPlayer } = objectMgr.Single(IConfig);
    // A model with no time left hides the seat's clock and clears its animation. The first call
    // also stops the timer.
    for (let seat = 0; seat < maxPlayer; seat++) this.Process(new CountDownModel(seat));
  }

  private tick(model: ICountDownModel): void {
    // Changes the object given to `Process`, so a caller that keeps it sees the time fall. From 2,
    // the first tick shows 1; the second reaches 0, stops the timer and hides the clock.
    model.lastTime--;
    if (model.lastTime <= 0) this.stop();
    this.show(model);
  }

  private stop(): void {
    this.counterId?.stop();
    this.counterId = undefined;
  }

  private show(model: ICountDownModel): void {
    const views = objectMgr.Single(IForeacher);
    // Hides the clocks of all seats first, because the calls below reach only the views of the
    // model's seat. Without this, the clock of the previous seat would stay visible.
    objectMgr.Single(IActivableViewBus).SetActive(ICountDownView, false);
    views.Model(ICountDownView, IIdFilter, ICountDownViewBus, model);
    views.Model(ICountDownAnimView, IIdFilter, ICountDownAnimViewBus, model);
  }
}

@AutoBind(ICountDownViewBus)
export class CountDownViewBus implements ICountDownViewBus {
  Process(modle: ICountDownModel, view: ICountDownView): void {
    const isOwn = objectMgr.Single(IOwnTokenBus).Test(modle);
    view.lastValue = `${modle.lastTime}`;
    // The own clock is also hidden while the server or the client plays for the player. This is
    // evaluated at each tick, so a change of autoplay shows up within a second.
    view.active = modle.lastTime > 0 && (!isOwn || objectMgr.Single(ISystemOpState).canOperated());
  }
}

@AutoBind(ICountDownAnimViewBus)
export class CountDownAnimViewBus implements ICountDownAnimViewBus {
  Process({ lastTime }: ICountDownModel, { anim }: ICountDownAnimView): void {
    // Compares for equality so that the alarm rings once per countdown. One that starts at 3 rings
    // immediately, one that starts at 2 not at all.
    if (lastTime === 3) {
      anim?.Play();
      objectMgr.Single(IGameSound).Play('last3Second');
    } else if (anim) {
      TypeHelper.TryClear(anim);
    }
  }
}

export class CountDownView extends ActivableView implements ICountDownView {
  lastText!: Label;

  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  set lastValue(v: string) {
    this.lastText.text = v;
  }

  start(): void {
    objectMgr.AddToNewed(ICountDownView, this);
  }
}

export class CountDownAnimView extends TokenableView implements ICountDownAnimView {
  get anim(): AnimView | undefined {
    // Undefined if the node has no animation; the sound is still played then.
    return this.node.get(AnimView);
  }

  start(): void {
    objectMgr.AddToNewed(ICountDownAnimView, this);
  }
}
