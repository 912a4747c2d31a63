import type { SceneNode } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import { AStateMark, IStateViewBus, MarkableStateView, SpineAnimView } from '../../toolkit';
import { ITokenViewBus } from '../seats/interfaces';
import { ICardsTypeBus, type ICardsTypeModel, ICardsTypeView, type RuleType } from './interfaces';

/** The types of plays that trigger an effect. */
export class CardsTypeMark extends AStateMark {
  m_type: RuleType[] = [];

  override isSupport(n: number): boolean {
    return this.m_type.includes(n);
  }
}

/** Shows an effect when the player at a seat makes a special play, such as a bomb. */
export class CardsTypeView extends MarkableStateView implements ICardsTypeView {
  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  start(): void {
    objectMgr.AddToNewed(ICardsTypeView, this);
  }

  protected override processNode(node: SceneNode): void {
    const effect = node.active && node.get(SpineAnimView);
    if (!effect) return;
    effect.Play();
    effect.spineAnim.onComplete = () => {
      node.active = false;
    };
  }
}

@AutoBind(ICardsTypeBus)
export class CardsTypeBus implements ICardsTypeBus {
  Process(modle: ICardsTypeModel): void {
    objectMgr.Single(IForeacher).Model(ICardsTypeView, IIdFilter, IStateViewBus, modle);
  }
}
