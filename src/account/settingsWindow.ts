/*
 * Connects the switches and buttons of the settings window to the stored settings and to the game.
 * A touch on a switch reads the stored value, writes the opposite, repaints the registered views
 * and then lets the game apply the change. Painting means assigning to the views' setters, which
 * show one of two child nodes. When the window starts, the stored values are painted once, so the
 * views must have registered by then.
 */
import { settings } from '../connection';
import { Component, type SceneNode } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { FormatText, IPopUpBus, IPopUpView } from '../toolkit';
import { UserCenterPopView } from './helpPages';
import {
  IClinetLocalData,
  IJumpWebManager,
  ISetingGame,
  ISetingModel,
  ISetingProcesser,
  ISetingView,
} from './interfaces';

@AutoBind(ISetingModel)
export class SetingModel extends ISetingModel {}

@AutoBind(ISetingProcesser)
export class SetingProcesser implements ISetingProcesser {
  Process(model: ISetingModel): void {
    this.paint(model);
  }

  setMusic(music: boolean): void {
    this.paint({ music });
  }

  setSoundEffect(soundEffect: boolean): void {
    this.paint({ soundEffect });
  }

  setShake(shake: boolean): void {
    this.paint({ shake });
  }

  setBarrage(barrage: boolean): void {
    this.paint({ barrage });
  }

  /**
   * Takes only the settings that changed: { music: false } leaves the other three switches as they
   * are.
   */
  private paint(values: Partial<ISetingModel>): void {
    // Object.assign runs the setters of each view, and these change the nodes. If no view has
    // registered, nothing happens.
    for (const view of objectMgr.GetNewedObjects(ISetingView)) Object.assign(view, values);
  }
}

/** Shows the state of the switches. Each switch has one child node for "on" and a second one for "off". */
export class SetingView extends Component implements ISetingView {
  musicNode!: SceneNode;
  soundEffectNode!: SceneNode;
  shakeNode!: SceneNode;
  barrageNode!: SceneNode;

  set music(on: boolean) {
    turn(this.musicNode, on);
  }

  set soundEffect(on: boolean) {
    turn(this.soundEffectNode, on);
  }

  set shake(on: boolean) {
    turn(this.shakeNode, on);
  }

  set barrage(on: boolean) {
    turn(this.barrageNode, on);
  }

  /**
   * Registers the view so that SetingProcesser can find it. Values painted before this are lost to
   * the view, and its switches would stay as the scene has them.
   */
  onLoad(): void {
    objectMgr.AddToNewed(ISetingView, this);
  }
}

/**
 * Leaves exactly one of the first two children active. A node with fewer than two children makes
 * it throw.
 */
function turn({ children }: SceneNode, on: boolean): void {
  children[0]!.active = on;
  children[1]!.active = !on;
}

/** Handles touches on the switches and buttons in the settings window. */
export class SetingMutualComponent extends Component {
  musicNode!: SceneNode;
  soundEffectNode!: SceneNode;
  shakeNode!: SceneNode;
  barrage!: SceneNode;
  userAgreementNode!: SceneNode;
  userPrivacyUrl!: SceneNode;
  userCenter!: SceneNode;
  userLivInfoButton!: SceneNode;
  userLvInfo!: SceneNode;
  offUser!: SceneNode;
  /** The node that explains how to delete the account. */
  tNode!: SceneNode;
  okNode!: SceneNode;
  /** The node with the labels of the switches. */
  sNode?: SceneNode;

  /**
   * Runs each time the window opens, so an explanation left open the last time does not reappear.
   */
  onEnable(): void {
    this.tNode.active = false;
  }

  /**
   * The handlers are attached here and not in onEnable, which runs again on every opening. A
   * switch with two handlers would flip its setting twice per touch and so end up unchanged.
   */
  start(): void {
    const pages = objectMgr.Single(IJumpWebManager);
    const popUps = objectMgr.Single(IPopUpBus);
    this.musicNode.on('down', flip('getIsPlayMiusc', 'setIsPlayMiusc', 'setMusic', 'updateMusic'));
    this.soundEffectNode.on(
      'down',
      flip('getIsSoundEffect', 'setIsSoundEffect', 'setSoundEffect', 'updateSoundEffect'),
    );
    this.shakeNode.on('down', flip('getIsVibrator', 'setIsVibrator', 'setShake', 'updateVibrator'));
    this.barrage.on('up', flip('getIsBarrage', 'setIsBarrage', 'setBarrage', 'updateBarrage'));
    this.userAgreementNode.on('down', () => pages.userAgreement());
    this.userPrivacyUrl.on('down', () => pages.userPrivacyUrl());
    this.userCenter.on('up', () => popUps.SetActiveImmediately(UserCenterPopView, true));
    this.userLivInfoButton.on('up', () => {
      this.userLvInfo.active = true;
    });
    this.offUser.on('down', () => {
      this.tNode.active = true;
    });
    this.okNode.on('up', () => popUps.SetActiveImmediately(SetingPopView, false));

    // Fills the first placeholder of the text with the support address. If the node contains no
    // FormatText, the step is skipped.
    this.tNode.getAllBelow(FormatText)[0]?.setString(0, settings.mail);

    const stored = objectMgr.Single(IClinetLocalData);
    // Only paints the switches. It does not make the game apply the settings.
    objectMgr.Single(ISetingProcesser).Process({
      music: stored.getIsPlayMiusc(),
      soundEffect: stored.getIsSoundEffect(),
      shake: stored.getIsVibrator(),
      barrage: stored.getIsBarrage(),
    });
  }
}

/**
 * Expands to the eight accessor names, for example 'getIsVibrator', so the compiler rejects a
 * misspelt name or a setter passed where a getter belongs.
 */
type Stored<Does extends 'get' | 'set'> = `${Does}Is${'PlayMiusc' | 'SoundEffect' | 'Vibrator' | 'Barrage'}`;

/** Returns a handler that toggles a setting. */
function flip(
  read: Stored<'get'>,
  write: Stored<'set'>,
  paint: Exclude<keyof ISetingProcesser, 'Process'>,
  apply: keyof ISetingGame,
): () => void {
  return () => {
    const stored = objectMgr.Single(IClinetLocalData);
    const on = !stored[read]();
    // The new value has to be stored before the last step, because the game's update method
    // receives no value. If the stored value is true, false is written and painted, and then the
    // update runs.
    stored[write](on);
    objectMgr.Single(ISetingProcesser)[paint](on);
    objectMgr.Single(ISetingGame)[apply]();
  };
}

/**
 * Has no members of its own: it is the key by which the pop-up bus opens and closes the settings
 * window.
 */
export abstract class SetingPopView extends IPopUpView {}

export class SetingEventButton extends Component {
  openSeting(): void {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(SetingPopView, true);
  }
}
