import type { Class } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';

const resets: (() => void)[] = [];

/**
 * Class decorator: does the same as `AutoBind`, and gives all fields of the singleton their initial values
 * whenever the table is cleared. Every field needs an initializer, even if its initial value is undefined.
 */
export function RoundState<T extends object>(interfaceType: Class<T>) {
  return (implType: new () => NoInfer<T>): void => {
    AutoBind(interfaceType)(implType);
    const owner = objectMgr.Single(interfaceType);
    resets.push(() => Object.assign(owner, new implType()));
  };
}

export function resetRoundState(): void {
  for (const reset of resets) reset();
}
