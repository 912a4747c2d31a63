import { readFileSync } from 'node:fs';

const list = new URL('../src/account/updates/channels.json', import.meta.url);
/** The ways on which the game reaches its players. */
export const channels = JSON.parse(readFileSync(list, 'utf8'));

/** The installed version; the update server tells by it whether it has something newer. */
const version = '1.2.3.4';

/** One for each channel. Nothing beside the package is installed yet. */
export const manifests = () =>
  Object.fromEntries(
    channels.map(channel => [
      `hotupdate/project_${channel}.json`,
      JSON.stringify({ version, packageUrl: `update/${channel}/`, searchPaths: [], files: {} }),
    ]),
  );
