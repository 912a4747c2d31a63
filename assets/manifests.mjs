import { readFileSync } from 'node:fs';

const { version, channels } = JSON.parse(readFileSync(new URL('../release.json', import.meta.url), 'utf8'));

/** The update manifest of each distribution channel. It lists no files, because there is no update yet. */
export const manifests = Object.fromEntries(
  channels.map(channel => [
    `hotupdate/project_${channel}.json`,
    JSON.stringify({ version, packageUrl: `update/${channel}/`, searchPaths: [], files: {} }),
  ]),
);
