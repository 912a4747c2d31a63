/*
 * Keeps buttons grey and disabled while a claim is pending. `Clear` enables them all together,
 * called either from outside or by the timeout.
 */
import { Button, clock, Drawable, type SceneNode, type Timer } from '../../engine';
import { AutoBind } from '../../framework';
import { IPendingClaims } from './interfaces';

/** Timeout of a claim, in seconds. */
const TIMEOUT = 10;

export function setClickable(button: SceneNode, clickable: boolean): void {
  const control = button.get(Button);
  if (control) control.interactable = clickable;
  for (const part of button.getAllBelow(Drawable)) part.grey = !clickable;
}

@AutoBind(IPendingClaims)
export class PendingClaims implements IPendingClaims {
  private buttons: SceneNode[] = [];
  private timeout?: Timer;

  get isEmpty(): boolean {
    return this.buttons.length === 0;
  }

  add(button: SceneNode): void {
    setClickable(button, false);
    this.buttons.push(button);
    // One timer serves all buttons, and each new one restarts it: with buttons added at 0 and 8
    // seconds, both stay disabled until 18 seconds unless `Clear` comes earlier.
    this.timeout?.stop();
    this.timeout = clock.after(TIMEOUT, () => this.Clear());
  }

  Clear(): void {
    this.timeout?.stop();
    for (const button of this.buttons) setClickable(button, true);
    this.buttons = [];
  }
}
