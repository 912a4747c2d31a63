import type { AssetSource } from '../engine';

type AtlasImage = Exclude<AssetSource, string>;
type Atlas = { frames: Record<string, Omit<AtlasImage, 'atlas'>> };

const atlases = import.meta.glob<Atlas>('../../assets/made/*.json', { eager: true, import: 'default' });
const images = import.meta.glob<string>('../../assets/made/*.{avif,webp}', {
  eager: true,
  import: 'default',
  query: '?url&no-inline',
});
const files = import.meta.glob<string>(
  ['../../assets/made/fonts/**/*.woff2', '../../assets/kept/audios/**/*.ogg'],
  { eager: true, import: 'default', query: '?url&no-inline' },
);
/** The update manifests. They are inlined, because a manifest is smaller than the overhead of a request. */
const manifests = import.meta.glob<string>('../../assets/made/hotupdate/*.json', {
  eager: true,
  import: 'default',
  query: '?url',
});

/**
 * Everything that the game loads by path: images in atlases, sounds, manifests and fonts. The characters of
 * each font are divided among three folders: `fonts/start` for the start-up and the home panel, `fonts/login`
 * for the login, and `fonts/more` for everything else.
 */
export const resources: Record<string, AssetSource> = {};
/** The images as WebP files, for browsers that do not support AVIF, such as Chrome 88 on Android. */
export const webpResources: Record<string, AssetSource> = {};

for (const [file, { frames }] of Object.entries(atlases)) {
  const [avif, webp] = ['.avif', '.webp'].map(format => images[file.replace('.json', format)]!);
  for (const [path, frame] of Object.entries(frames)) {
    resources[path] = { atlas: avif!, ...frame };
    webpResources[path] = { atlas: webp!, ...frame };
  }
}
for (const [file, address] of Object.entries({ ...files, ...manifests })) {
  resources[file.replace(/^.*?assets\/(made|kept)\/|\.\w+$/g, '')] = address;
}
