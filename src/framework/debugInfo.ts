import { device, log, stage } from '../engine';
import { AutoBind } from './container';

export abstract class IDebugInfo {
  /** Removes the frame rate display, which only exists on Android. */
  abstract destroy(): void;
}

@AutoBind(IDebugInfo)
export class DebugInfo implements IDebugInfo {
  destroy(): void {
    const display = device.os === 'android' ? stage.find('PROFILER_NODE') : undefined;
    if (!display) return;
    display.destroy();
    log('close fps');
  }
}
