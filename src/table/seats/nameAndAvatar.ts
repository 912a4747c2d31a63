/*
 * Displays a user's name, avatar and balance at a seat, and the signed-in player's balance and
 * avatar elsewhere on the screen. `UserViewBus` copies the fields that a model has to a
 * `UserView`, whose setters write to the labels and the sprite. `OwnMoney` and `SelfHeadView` work
 * without a bus and read the shared models themselves, the first in `update` and the second when
 * it is enabled. `PlayerUserInfo` applies the measures of a panel once, at its start.
 */
import { Component, type Label, type SceneNode, type Sprite } from '../../engine';
import { AutoBind, IForeacher, IResLoader, joinIn, objectMgr } from '../../framework';
import { ILobby } from '../../hall/lobby/interfaces';
import { IMoneyFormator, IOwnUserModel, IUserBus, IUserModle, IUserView, IUserViewBus } from './interfaces';

@AutoBind(IUserModle)
export class UserModle implements IUserModle {}

@AutoBind(IUserBus)
export class UserBus implements IUserBus {
  Process(model: IUserModle): void {
    objectMgr.Single(IForeacher).ModelForeachView(IUserView, IUserViewBus, model);
  }
}

const LONGEST_NAME = 5;

@AutoBind(IUserViewBus)
export class UserViewBus implements IUserViewBus {
  /**
   * Fields that are missing leave the view as it is, so an update with nothing but `money` keeps
   * the name and avatar. The checks are against null because 0 and the empty string are real
   * values: a balance of 0 is shown as 0, and an empty URL selects the default avatar.
   */
  Process({ headUrl, name, money }: IUserModle, view: IUserView): void {
    if (headUrl != null) view.headUrl = headUrl;
    if (name != null) view.name = this.formatName(name);
    if (money != null) view.money = `${money}`;
  }

  formatName(name: string): string {
    // The length counts UTF-16 units, so an emoji outside the basic plane takes up two of the
    // five.
    if (name.length <= LONGEST_NAME) return name;
    const splitSurrogate = /[\ud800-\udbff]$/; // the first half of a character that takes two UTF-16 units
    // For 清风徐来😀, which has 6 units, the cut leaves half an emoji at the end. Removing it gives
    // 清风徐来... with four characters instead of five.
    return `${name.slice(0, LONGEST_NAME).replace(splitSurrogate, '')}...`;
  }
}

/**
 * Also true for addresses that start with https.
 */
const isUrl = (text: string) => text.startsWith('http');

export class UserView extends Component implements IUserView {
  nameTxt?: Label;
  headImg?: Sprite;
  moneyTxt?: Label;
  /**
   * The last URL that was set, which tells a new avatar from a repeated one.
   */
  private currentUrl?: string;

  set name(v: string) {
    if (this.nameTxt) this.nameTxt.text = v;
  }

  set money(v: string) {
    if (this.moneyTxt) this.moneyTxt.text = v;
  }

  set headUrl(v: string) {
    if (!this.headImg) return;
    const loader = objectMgr.Single(IResLoader);
    // Remove the avatar of the player who sat here before.
    if (v !== this.currentUrl) loader.resetSprite(this.headImg);
    // Stored for default avatars too, so that the next real URL counts as a change.
    this.currentUrl = v;
    if (isUrl(v)) {
      loader.downLoadSprite(this.headImg, v);
    } else {
      console.error('nohead', v);
      // Keeps a picture that is already there, so setting an empty URL twice in a row does not
      // change the sprite again.
      this.headImg.picture ??= this.headImg.fallback;
    }
  }
}

/** Makes a `UserView` show the signed-in player. */
export class UserViewJoin extends joinIn(IUserView, UserView) {}

export class OwnMoney extends Component {
  txt!: Label;

  /**
   * Polls the balance, so code that changes it need not notify this label. The text stays as it
   * was while the balance is unknown.
   */
  update(): void {
    const { money } = objectMgr.Single(IOwnUserModel).userInfo;
    if (money != null) this.txt.text = objectMgr.Single(IMoneyFormator).format(money);
  }
}

/** The player's avatar, updated whenever the view is shown. */
export class SelfHeadView extends Component {
  headImg?: Sprite;

  onEnable(): void {
    if (!this.headImg) return;
    const { headUrl = '' } = objectMgr.Single(ILobby);
    // Without a web address the image is hidden, whereas `UserView` would show its default
    // picture. A URL that changes while the view is visible takes effect the next time it is
    // enabled.
    this.headImg.node.active = isUrl(headUrl);
    if (isUrl(headUrl)) objectMgr.Single(IResLoader).downLoadSprite(this.headImg, headUrl);
  }
}

/** Positions and sizes in the panel of a seat. The player's panel is larger than the other panels. */
export interface PanelMeasures {
  nameY: number;
  moneyY: number;
  plateScale: number;
  coinScale: number;
  coinX: number;
  fontSize: number;
}

export class PlayerUserInfo extends Component {
  nameNode!: SceneNode;
  moneyNode!: SceneNode;
  moneyBg!: SceneNode;
  moneyHead!: SceneNode;
  moneyTxt!: Label;
  /**
   * Has to be set before `start`, which reads it without a check.
   */
  measures!: PanelMeasures;

  start(): void {
    const { nameNode, moneyNode, moneyBg, moneyHead, measures } = this;
    const { nameY, moneyY, plateScale, coinScale, coinX, fontSize } = measures;
    // Copying the old position keeps the other coordinate, so just the height changes.
    nameNode.position = { ...nameNode.position, y: nameY };
    moneyNode.position = { ...moneyNode.position, y: moneyY };
    moneyBg.scale = { x: plateScale, y: plateScale };
    moneyHead.scale = { x: coinScale, y: coinScale };
    moneyHead.position = { ...moneyHead.position, x: coinX };
    this.moneyTxt.fontSize = fontSize;
  }
}
