import { readFileSync } from 'node:fs';

const { version, channels } = JSON.parse(readFileSync(new URL('../release.json', import.meta.url), 'utf8'));

/** An update manifest per distribution channel. It lists no files, as there is nothing to update yet. */
export const manifests = Object.fromEntries(
  channels.map(channel => [
    `hotupdate/project_${channel}.json`,
    JSON.stringify({ version, packageUrl: `update/${channel}/`, searchPaths: [], files: {} }),
  ]),
);
