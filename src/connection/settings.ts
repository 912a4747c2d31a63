import { fetchFile } from '../engine';

/** The settings of a deployment, loaded from the file `settings.json` next to `index.html`. */
export interface Settings {
  /** The game servers. `ip` contains the scheme and the host, such as "wss://cards.example.com". */
  servers: { ip: string; port: number }[];
  /** The path of the WebSocket on the game servers. */
  wsPath: string;
  /** The URL that receives error reports. */
  logUrl: string;
  /** The base URL of the update server, which also has a download page for the Android application. */
  updateUrl: string;
  /** The base URL of the user agreement and the privacy policy. */
  pageUrl: string;
  /** The URL of the help page, from which players contact customer service. */
  helpUrl: string;
  /** The value of `package_name` in the URL of the download page. */
  downloadPackage: string;
  /** The value of `package_name` in the URLs of the user agreement and the privacy policy. */
  pagePackage: string;
  /** The message that the help page sends to the game when the player contacts customer service. */
  serviceCall: string;
  /** The public key for checking the signatures of updates. */
  updateKey: string;
  /** The Java class that the game calls in the Android application. */
  hostClass: string;
  /** The name of the string type in Java method signatures. */
  textType: string;
  /** The e-mail address for account deletion requests. */
  mail: string;
  /** If true, browser tests can control the game through the global variable `engineDrive`. */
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

/** Loads the settings file. If the file is invalid, the error message says why. */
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
  for (const name of ['pageUrl', 'helpUrl'] as const) {
    if (settings[name]) continue;
    console.warn(`${url}: "${name}" is missing, so players see an error message instead of the page`);
    settings[name] = `missing:${name}`; // an empty address would open the game inside itself
  }
}
