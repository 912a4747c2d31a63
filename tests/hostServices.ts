import { vi } from 'vitest';
import { InitSdk } from '../src/account/initHost';
import { IClinetLocalData, IInitNorvikUserConfig, IInitSdk } from '../src/account/interfaces';
import { IDelayRunner, INorvikHeader } from '../src/connection';
import { NetMgr, objectMgr } from '../src/framework';
import { EventManager, ISdkLogin, SdkLogin } from '../src/host';
import { FakeHost } from '../src/host/fakeHost';
import { bindFake } from './bindFake';

// Runs the services that communicate with the host application, without the rest of the game.

export const Send = vi.fn();
export const configRequest = vi.fn();
export const player = { agreed: true };
export let host: FakeHost;
export const called = (method: string) =>
  host.calls.filter(call => call.method === method).map(call => call.args);
export const wait = (ms: number) => vi.advanceTimersByTime(ms);

export function openServices(): void {
  vi.useFakeTimers();
  vi.restoreAllMocks();
  vi.clearAllMocks();
  EventManager.destroy();
  player.agreed = true;
  vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send } as never);
  bindFake(IClinetLocalData, { getAgreePrivaty: () => player.agreed });
  bindFake(IInitNorvikUserConfig, { send: configRequest });
  bindFake(IDelayRunner, { Enqueue: func => func() });
  bindFake(INorvikHeader, { version_name: '1.0', device_id: 'd', channel_name: 'c', did: 'a' });
  objectMgr.BindInterfaceImpl(IInitSdk, InitSdk);
  objectMgr.BindInterfaceImpl(ISdkLogin, SdkLogin);
  host = new FakeHost();
}
