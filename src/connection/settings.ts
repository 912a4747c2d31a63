import { fetchFile } from '../engine';

/** What differs between installations. The page gets it from the server that delivers it. */
export interface Settings {
  /** The game servers; `ip` is scheme and host. */
  servers: { ip: string; port: number }[];
  /** Where they serve the game. */
  wsPath: string;
  /**
   * Takes reports of errors. On another origin than the game's it has to answer `OPTIONS` and allow that
   * origin and the header `content-type`.
   */
  logUrl: string;
  /**
   * Delivers updates and, as a page, the latest version. On another origin than the game's it has to allow
   * that origin.
   */
  updateUrl: string;
  /** Has the terms that players agree to. */
  pageUrl: string;
  helpUrl: string;
  /** Names of the application for the page of the latest version and for those of the terms. */
  downloadPackage: string;
  pagePackage: string;
  /** The word with which the help page asks for customer service. */
  serviceCall: string;
  /** The public key that proves who has made an update. */
  updateKey: string;
  /** The helper class of the Android application, and how its signatures write a text. */
  hostClass: string;
  textType: string;
  /** Where players write to have their account deleted. */
  mail: string;
  /** Opens the engine to browser tests. */
  drive: boolean;
}

export const settings: Settings = {
  servers: [],
  wsPath: 'plexo',
  logUrl: '',
  updateUrl: '',
  pageUrl: '',
  helpUrl: '',
  downloadPackage: 'com.ovem.melpa',
  pagePackage: 'com.ovem.tovra',
  serviceCall: 'service',
  updateKey: '',
  hostClass: 'app/host/Bridge',
  textType: 'Ljava/lang/String;',
  mail: '',
  drive: false,
};

/** Reads the settings file; the error says what is wrong with it. */
export async function loadSettings(url = 'settings.json'): Promise<void> {
  const file = await fetchFile(url, { cache: 'no-store' });
  const read: unknown = JSON.parse(await file.text());
  if (typeof read !== 'object' || read === null) throw new Error(`${url}: not an object`);
  for (const [name, value] of Object.entries(read)) {
    const own = settings[name as keyof Settings];
    if (own !== undefined && typeof own !== typeof value)
      throw new Error(`${url}: "${name}" has the wrong type`);
  }
  Object.assign(settings, read);
  const good =
    settings.servers.length > 0 && settings.servers.every(s => /^wss?:\/\/[^/]+$/.test(s.ip) && s.port > 0);
  if (!good) throw new Error(`${url}: "servers" names no usable address`);
}
