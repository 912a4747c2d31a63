import { fetchFile } from '../engine';

/** The settings of a deployment. They are loaded from `settings.json` next to the page. */
export interface Settings {
  /** The game servers; `ip` is scheme and host, such as "wss://cards.example.com". */
  servers: { ip: string; port: number }[];
  /** The path of the WebSocket on these servers. */
  wsPath: string;
  /**
   * Receives error reports. If its origin differs from the game's, it must respond to `OPTIONS` and allow the
   * game's origin and the header `content-type`.
   */
  logUrl: string;
  /**
   * Serves updates and the download page of the latest version. If its origin differs from the game's, it
   * must allow the game's origin.
   */
  updateUrl: string;
  /** The base address of the terms: user agreement and privacy policy. */
  pageUrl: string;
  /** The help page. */
  helpUrl: string;
  /** The package names that are passed to the download page and to the terms. */
  downloadPackage: string;
  pagePackage: string;
  /** The name of the message by which the help page opens customer service. */
  serviceCall: string;
  /** The public key that verifies the signature of updates. */
  updateKey: string;
  /** The class of the Android application that receives host calls, and the string type in its signatures. */
  hostClass: string;
  textType: string;
  /** The e-mail address for account deletion requests. */
  mail: string;
  /** Exposes the engine as `engineDrive`, for browser tests. */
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

/** Loads the settings file. Throws an error that says what is wrong with it. */
export async function loadSettings(url = 'settings.json'): Promise<void> {
  const file = await fetchFile(url, { cache: 'no-store' });
  const loaded: unknown = JSON.parse(await file.text());
  if (typeof loaded !== 'object' || loaded === null) throw new Error(`${url}: not an object`);
  for (const [name, value] of Object.entries(loaded)) {
    const defaultValue = settings[name as keyof Settings];
    if (defaultValue !== undefined && typeof defaultValue !== typeof value)
      throw new Error(`${url}: "${name}" has the wrong type`);
  }
  Object.assign(settings, loaded);
  const isValid =
    settings.servers.length > 0 && settings.servers.every(s => /^wss?:\/\/[^/]+$/.test(s.ip) && s.port > 0);
  if (!isValid) throw new Error(`${url}: "servers" is empty or contains an invalid address`);
}
