import { log } from '../engine';
import { AutoBind, type IConnect } from '../framework';
import { INetConfig } from './interfaces';
import { settings } from './settings';

/** Selects one of the configured servers at random. A login reply can select another server. */
@AutoBind(INetConfig)
export class WinNetConfig implements INetConfig {
  readonly addressed: IConnect[] = [];
  private current = 0;
  private first = 0;

  set Type(index: number) {
    this.current = index;
  }

  Init(): void {
    this.addressed.push(...settings.servers);
    this.first = Math.floor(Math.random() * this.addressed.length);
    this.Reset();
    log('WinNetConfig', this.current);
  }

  Reset(): void {
    this.Type = this.first;
  }

  GetAddress(): IConnect {
    return this.addressed[this.current]!;
  }
}
