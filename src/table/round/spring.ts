import { AutoBind, joinIn, objectMgr } from '../../framework';
import { AnimView } from '../../toolkit';
import { IMasterModel } from '../bidding/interfaces';
import { IOutCardCountBus } from '../plays/interfaces';
import { ICardCountsModel } from '../seats/interfaces';
import { IGameSound } from '../sounds/interfaces';
import { ISpecalCardCountAnimBus, ISpecalCountAnimView, OneSided } from './interfaces';

const FARMER_CARDS = 17;

@AutoBind(ISpecalCardCountAnimBus)
export class SpecalCardCountAnimBus implements ISpecalCardCountAnimBus {
  Show(): void {
    const { array: counts } = objectMgr.Single(ICardCountsModel);
    const { id } = objectMgr.Single(IMasterModel);
    const winner = counts.find(({ count }) => count === 0);
    if (!winner) return;
    if (winner.id !== id) {
      if (objectMgr.Single(IOutCardCountBus).getCount(id) === 1) this.play(OneSided.ReverseSpring);
    } else if (counts.every(seat => seat === winner || seat.count === FARMER_CARDS)) {
      this.play(OneSided.Spring);
    }
  }

  private play(effect: OneSided): void {
    objectMgr.GetNewedObjects(ISpecalCountAnimView)[effect]?.Play();
    objectMgr.Single(IGameSound).Play('spring');
  }
}

export class SpecalCardCountAnimJoIn extends joinIn(ISpecalCountAnimView, AnimView) {}
