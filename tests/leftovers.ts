import '../src/registration';
import { Component } from '../src/engine';
import { objectMgr } from '../src/framework';
import { whereabouts } from '../src/table/round/whereabouts';

// Finds state of the table that has outlived its round.

/** The singletons and fields that keep their values after a round, each with the reason. */
const kept: Record<string, string> = {
  IAutoCardTipModel: 'is a choice of the player',
  IBgmBus: 'also plays the music of the hall',
  ILoginBus: 'belongs to the connection',
  IOwnUserModel: 'describes the player, who stays logged in',
  IPlayersModel:
    'is read after the table has been cleared, to mark seats that have reached a certain balance',
  IReachTipBus: 'is read at the same time as `IPlayersModel`',
  IRoundModel: 'stays on the table until the home panel covers it, and is emptied when the next round starts',
  'ITableInfo.mapId': 'only has a meaning together with `ITableInfo.id`, which is empty after a round',
  ITokenConvert:
    'is set when a snapshot is decoded, and the snapshot of a new round clears the table after that',
  IWinToken: 'is the winner of the last round, until the next one ends',
};

const contracts = import.meta.glob<object>('../src/table/**/interfaces.ts', { eager: true });

function singleton(type: unknown): object {
  try {
    return objectMgr.Single(type as new () => object);
  } catch {
    return {}; // nothing is bound to this contract
  }
}

/** Scene components are not part of the state. */
function plain(_key: string, value: unknown): unknown {
  if (value instanceof Component) return undefined;
  return value instanceof Map || value instanceof Set ? [...value] : value;
}

/** Returns the state of `whereabouts`, and all fields of the singletons that `src/table` binds, except `kept`. */
function readState(): Map<string, string> {
  const state = new Map([['whereabouts.at', `${whereabouts.at}`]]);
  for (const [name, type] of Object.values(contracts).flatMap(Object.entries)) {
    if (name in kept) continue;
    for (const [field, value] of Object.entries(singleton(type))) {
      const path = `${name}.${field}`;
      if (!(path in kept)) state.set(path, JSON.stringify(value, plain));
    }
  }
  return state;
}

const initial = readState();

/** Lists the fields whose values differ from those of a page that has just loaded. */
export const leftovers = () =>
  [...readState()].flatMap(([path, value]) => (value === initial.get(path) ? [] : `${path}: ${value}`));
