/*
 * Finds out which seat a node of the scene belongs to. A `TokenView` carries the id, and a
 * `TokenableView` has none of its own but asks `TokenViewBus` for it, so views under a seat need
 * no id in their setup.
 */
import { Component, type SceneNode } from '../../engine';
import { AutoBind, type IId, IIdFilter, objectMgr } from '../../framework';
import { IConfig, IOwnTokenBus, IToken, type ITokenView, ITokenViewBus, Place } from './interfaces';

/** Assigns a node and its subtree to a `Place`. */
export class TokenView extends Component implements ITokenView {
  id = Place.Own;
}

export class TokenableView extends Component implements ITokenView {
  /**
   * Searched again at each read, so it follows a changed id or a moved node.
   */
  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }
}

/** The player's own seat. */
@AutoBind(IToken)
export class Token implements IToken {
  id = Place.Own;
}

@AutoBind(ITokenViewBus)
export class TokenViewBus implements ITokenViewBus {
  getToken(node: SceneNode): Place {
    // The node itself and its ancestors come first. The search below is for a node that contains
    // the `TokenView` instead of lying inside it.
    const view = node.closest(TokenView) ?? node.getAllBelow(TokenView)[0];
    if (view) return view.id;
    throw new Error(
      `can not find 'TokenView' component in this game object,please add component to game object = ${node.name}`,
    );
  }
}

@AutoBind(IOwnTokenBus)
export class OwnTokenBus implements IOwnTokenBus {
  Test(x: IId): boolean {
    // An `x` without an id is not the own seat.
    return objectMgr.Single(IIdFilter).Test(x, objectMgr.Single(IToken));
  }
}

@AutoBind(IConfig)
export class Config implements IConfig {
  readonly maxPlayer = 3;
  readonly lastCardId = Place.BottomCards;
  readonly lastSmallCardId = Place.BottomStrip;
}
