/** What differs between installations. The page gets it from the server that delivers it. */
export interface Settings {
  servers: { ip: string; port: number }[];
  wsPath: string;
  logUrl: string;
  updateUrl: string;
  pageUrl: string;
  helpUrl: string;
  downloadPackage: string;
  pagePackage: string;
  serviceCall: string;
  updateKey: string;
  hostClass: string;
  textType: string;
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
  const reply = await fetch(url, { cache: 'no-store' });
  if (!reply.ok) throw new Error(`${url}: HTTP ${reply.status}`);
  const read: unknown = await reply.json();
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
