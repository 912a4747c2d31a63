import { readFileSync } from 'node:fs';

const { version, channels } = JSON.parse(readFileSync(new URL('../release.json', import.meta.url), 'utf8'));

/** One for each way on which the game reaches its players. Nothing beside the package is installed yet. */
export const manifests = Object.fromEntries(
  channels.map(channel => [
    `hotupdate/project_${channel}.json`,
    JSON.stringify({ version, packageUrl: `update/${channel}/`, searchPaths: [], files: {} }),
  ]),
);
