// The parts of the guide, in the order in which a new player sees them:
// 1. firstRedPacket.ts: claim the red packet for new players.
// 2. firstRound.ts: press the start button.
// 3. firstBid.ts: bid two points.
// 4. afterFirstRound.ts, `GuideClickExtract`: open the withdrawal page when the home panel is back.
// 5. withdrawalPage.ts: withdraw money and close the page.
// 6. afterFirstRound.ts, `GuideClickStartGame`: after a withdrawal, start the next round.

import { IReconnect } from '../connection';
import { build, Component, log, type Prefab, type SceneNode, stage, store } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { GuideRedPacketPopUp } from '../hall/rewards/interfaces';
import { ExtractViewPopUp } from '../hall/withdrawal/interfaces';
import { IGameingBus, ITableInfoBus } from '../table/round/interfaces';
import { APopupView, IPopUpBus, type PopupType } from '../toolkit';
import { GuideCommand } from './commands';
import { BID_TIMEOUT, bidButton, bidForPlayer, guideConfig4 } from './firstBid';
import { guideConfig1 } from './firstRedPacket';
import { guideStartGame, homePanel } from './firstRound';
import { IGuideClickExtractModel, IGuideCtrl, IGuideModel, type ReceiveGuideConfig } from './interfaces';
import { StepGuide } from './runner';
import type { GuideSteps } from './steps';
import { guideConfig5 } from './withdrawalPage';

/** The player's progress through the guide. Survives scene changes, but not a reload of the page. */
const progress = {
  /** Whether the guide is shown at all. */
  isOpenGuide: true,
  /** Whether a round has ended. From then on, the player's data no longer start a guide. */
  isInRunConfig2: false,
  /** Whether the guide to the start button is due. */
  isRunGameStartConfig: false,
  /** Whether the guide to the start button has not been shown yet. */
  isInitGameStartConfig: true,
  /** Whether the guide to the first bid is due. The server then lets the player bid first. */
  isRunConfig4: false,
  /** Whether the guide to the first bid has not been shown yet. */
  isInitConfig4: true,
  /** Whether the home panel has to highlight the withdrawal button. */
  isRunGuideConfig2: false,
  /** Whether the home panel has to highlight the start button after a withdrawal. */
  isCreatorClickStartGame: false,
};

/**
 * How long touches on the hall are blocked, in seconds. A new player must not start a round before the player's data
 * have arrived, because the guide begins with a red packet.
 */
const COVER_TIME = { min: 1, max: 6 };

/** Whether the player's data have arrived since the hall opened. */
let hasPlayerData = false;

let godGuideCom: StepGuide | undefined;

/** Whether the player's data can start a guide. */
const isGuidePossible = () =>
  progress.isOpenGuide && !progress.isInRunConfig2 && !objectMgr.Single(ITableInfoBus).isInTable;

/** Starts a part of the guide. Does nothing in scenes without a guide layer. */
function play(guide: GuideSteps): void {
  if (!godGuideCom?.alive) return;
  godGuideCom.setTask(guide);
  godGuideCom.run();
}

const windowOfGuide = new Map<GuideSteps | undefined, PopupType>([
  [guideConfig1, GuideRedPacketPopUp],
  [guideConfig5, ExtractViewPopUp],
]);

const withdrawalPage = () => objectMgr.Single(IPopUpBus).GetPopup(ExtractViewPopUp);

/** Runs `act` only once per installation. */
function onlyOnce(key: string, act: () => void): void {
  if (store.get(key)) return;
  act();
  store.set(key, '1');
}

/** Decides which parts of the guide the player sees, based on flags from the server. */
@AutoBind(IGuideCtrl)
export class GuideFlags implements IGuideCtrl {
  readonly isEnd = true;

  get isRunConfig4(): boolean {
    return progress.isRunConfig4;
  }

  runConfig1({ guide_flag, guide_first_flag, guide_flag_data }: ReceiveGuideConfig): void {
    hasPlayerData = true;
    if (!isGuidePossible()) return;
    if (guide_flag_data) {
      const { ad_type, max_cash } = guide_flag_data;
      Object.assign(objectMgr.Single(IGuideModel), { ad_type, max_cash });
    }
    if (!(guide_flag > 0)) return;
    // The red packet would cover the table if the player has already started a round.
    if (guide_first_flag > 0 && !objectMgr.Single(IGameingBus).isRun()) play(guideConfig1);
    if (guide_first_flag === 0) progress.isRunGameStartConfig = true;
  }

  runConfig2(guide_flag?: number): void {
    progress.isInRunConfig2 = true;
    objectMgr.Single(IGuideModel).isShowGainView = true;
    if (!progress.isOpenGuide) return;
    this.closeBlokInput();
    if (guide_flag === 0) {
      log('不进行牌桌新手引导');
      return;
    }
    progress.isRunGuideConfig2 = true;
    withdrawalPage()?.onClose.Once(() => {
      if (objectMgr.Single(IGuideClickExtractModel).isExtractSuccess) progress.isCreatorClickStartGame = true;
    });
  }

  closeBlokInput(): void {
    stage.find('GuideCanvas/guideParent/GuideBlokInput')?.destroy();
  }
}

/** Starts each part of the guide when the player reaches the matching screen. */
export class GuideCtrl extends Component {
  guideParent!: SceneNode;
  clickStartGamePrefab!: Prefab;
  GuideClickExtractPrefab!: Prefab;
  guideBlokInputPrefab!: Prefab;

  private masterOperation?: SceneNode;
  private homeVeiwNode?: SceneNode;
  private windows: APopupView[] = [];
  private blocker?: SceneNode;

  onLoad(): void {
    this.masterOperation = stage.find(bidButton);
    this.homeVeiwNode = stage.find(homePanel);
    this.windows = ['HallCanvas-used', 'GameCanvas_used/View/PopUps'].flatMap(
      path => stage.find(path)?.getAllBelow(APopupView) ?? [],
    );
    hasPlayerData = false;
    this.after(COVER_TIME.min, () => this.uncover());
    if (!progress.isOpenGuide) this.node.active = false;
    godGuideCom = this.node.find('StepGuide')?.get(StepGuide);
    if (godGuideCom) godGuideCom.init();
    else console.error('gofGuide未找到');
  }

  start(): void {
    withdrawalPage()?.onOpen.Once(() => onlyOnce('guide_isOpenExtract', () => play(guideConfig5)));
  }

  update(): void {
    const open = this.windows.filter(({ activable }) => activable?.active);
    if (this.blocker?.alive) this.blocker.active = open.length === 0;
    if (open.length > 0) {
      const guideWindow = windowOfGuide.get(godGuideCom?.getTask());
      // End the guide if an unrelated window is open, because the guide would block that window's close
      // button.
      if (open.some(window => window.getType() !== guideWindow)) GuideCommand.forceCompletionTouchCB();
      return;
    }
    if (progress.isRunConfig4 && progress.isInitConfig4 && this.canBid()) this.startBidGuide();
    if (this.blocker?.alive && this.homeVeiwNode?.active) this.giveUpRound();
    if (progress.isRunGameStartConfig && progress.isInitGameStartConfig) {
      progress.isInitGameStartConfig = false;
      play(guideStartGame);
      progress.isRunConfig4 = true;
    }
    if (progress.isRunGuideConfig2 && this.homeVeiwNode?.active) {
      progress.isRunGuideConfig2 = false;
      this.guideParent.addChild(build(this.GuideClickExtractPrefab));
    }
    if (progress.isCreatorClickStartGame && this.homeVeiwNode?.active) {
      progress.isCreatorClickStartGame = false;
      onlyOnce('guide_isOpenStartGame2', () => this.node.addChild(build(this.clickStartGamePrefab)));
    }
  }

  /** Lets the player touch the hall as soon as no guide can start any more, or after the maximum time. */
  private uncover(waited = COVER_TIME.min): void {
    const cover = this.node.find('blokInput');
    if (!cover) return;
    cover.active = !hasPlayerData && isGuidePossible() && waited < COVER_TIME.max;
    if (!cover.active) return;
    // After a reconnection, the client requests the data again.
    const isOffline = objectMgr.Single(IReconnect).isRun;
    this.after(0.1, () => this.uncover(isOffline ? COVER_TIME.min : waited + 0.1));
  }

  private canBid(): boolean {
    return this.masterOperation?.shown === true && objectMgr.Single(ITableInfoBus).isInTable;
  }

  private startBidGuide(): void {
    progress.isInitConfig4 = false;
    play(guideConfig4);
    // The player cannot leave the table in the first round, so the guide bids for them if they do not bid in
    // time.
    this.after(BID_TIMEOUT, () => this.blocker?.alive && this.canBid() && bidForPlayer());
    this.blocker = build(this.guideBlokInputPrefab);
    this.guideParent.addChild(this.blocker);
  }

  /** Ends the guide if the first round was aborted and the player is back on the home panel. */
  private giveUpRound(): void {
    this.blocker?.destroy();
    GuideCommand.forceCompletionTouchCB();
  }
}

@AutoBind(IGuideModel)
export class GuideModel implements IGuideModel {
  isShowGainView = true;
  ad_type = '';
  max_cash = 0;
  isShowToast = true;
}

@AutoBind(IGuideClickExtractModel)
export class GuideClickExtractModel implements IGuideClickExtractModel {
  isForceTouch = false;
  isExtractSuccess = false;
}
