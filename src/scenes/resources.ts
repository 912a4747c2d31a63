import type { AssetSource } from '../engine';

type Piece = Exclude<AssetSource, string>;
type Sheet = { frames: Record<string, Omit<Piece, 'atlas'>> };

const sheets = import.meta.glob<Sheet>('../../assets/made/*.json', { eager: true, import: 'default' });
const pictures = import.meta.glob<string>('../../assets/made/*.{avif,webp}', {
  eager: true,
  import: 'default',
  query: '?url&no-inline',
});
const files = import.meta.glob<string>(
  ['../../assets/made/fonts/**/*.woff2', '../../assets/kept/audios/**/*.ogg'],
  { eager: true, import: 'default', query: '?url&no-inline' },
);
/** Each is smaller than the request for it would be: they come with the script. */
const manifests = import.meta.glob<string>('../../assets/made/hotupdate/*.json', {
  eager: true,
  import: 'default',
  query: '?url',
});

/**
 * What the game loads by path: pieces of sheets, sounds, manifests and fonts. Both faces, "title" and "text", come
 * in parts: `fonts/start` for the way into the hall, `fonts/login` and `fonts/more` with all other characters.
 */
export const resources: Record<string, AssetSource> = {};
/** The pictures for browsers that do not read AVIF: Chrome on Android does from version 89 on. */
export const webpResources: Record<string, AssetSource> = {};

for (const [file, { frames }] of Object.entries(sheets)) {
  const [avif, webp] = ['.avif', '.webp'].map(format => pictures[file.replace('.json', format)]!);
  for (const [path, frame] of Object.entries(frames)) {
    resources[path] = { atlas: avif!, ...frame };
    webpResources[path] = { atlas: webp!, ...frame };
  }
}
for (const [file, address] of Object.entries({ ...files, ...manifests })) {
  resources[file.replace(/^.*?assets\/(made|kept)\/|\.\w+$/g, '')] = address;
}
