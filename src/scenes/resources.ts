import type { AssetSource } from '../engine/assets';

type Piece = Exclude<AssetSource, string>;
type Sheet = { frames: Record<string, Omit<Piece, 'sheet'>> };

const sheets = import.meta.glob<Sheet>('../../assets/made/*.json', { eager: true, import: 'default' });
const pictures = import.meta.glob<string>('../../assets/made/*.webp', {
  eager: true,
  import: 'default',
  query: '?url&no-inline',
});
const files = import.meta.glob<string>(
  ['../../assets/made/*.woff2', '../../assets/made/hotupdate/*.json', '../../assets/kept/audios/**/*.ogg'],
  { eager: true, import: 'default', query: '?url&no-inline' },
);

/** What the game loads by path: pieces of sheets, sounds, manifests and the fonts "title" and "text". */
export const resources: Record<string, AssetSource> = {};

for (const [file, { frames }] of Object.entries(sheets)) {
  const sheet = pictures[file.replace('.json', '.webp')];
  for (const [path, frame] of Object.entries(frames)) resources[path] = { sheet, ...frame };
}
for (const [file, address] of Object.entries(files)) {
  const path = file.replace(/^.*?assets\/(made|kept)\//, '').replace(/\.\w+$/, '');
  resources[file.endsWith('.woff2') ? `fonts/${path}` : path] = address;
}
