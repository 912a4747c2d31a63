/// <reference types="vitest/config" />
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { defineConfig, type Plugin } from 'vite';
import { notices } from './tools/notices.ts';

/** Preloads the files that the first screen needs, so that they load in parallel with the script. */
const preload: Plugin = {
  name: 'preload',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const first = Object.values(bundle).flatMap(file => {
        const [source = ''] = file.type === 'asset' ? file.originalFileNames : [];
        return /made\/(fonts\/start\/.*|(start|sunrise)\.avif)$/.test(source) ? file.fileName : [];
      });
      return ['settings.json', ...first].map(file => ({
        tag: 'link',
        injectTo: 'head' as const,
        attrs: { rel: 'preload', href: `./${file}`, as: 'fetch', crossorigin: true },
      }));
    },
  },
};

/** Puts the title image into the page, so that players see it before any script loads. */
const title: Plugin = {
  name: 'title',
  transformIndexHtml: {
    order: 'pre',
    handler: async html => html.replace('<!-- name -->', await readFile('assets/made/name.svg', 'utf8')),
  },
};

const encoders = { gz: promisify(gzip), br: promisify(brotliCompress) };

/** Writes compressed copies of all text files, for web hosts that serve precompressed files. */
const compress: Plugin = {
  name: 'compress',
  apply: (_, { isSsrBuild }) => !isSsrBuild,
  async writeBundle({ dir = '.' }) {
    const names = await readdir(dir, { recursive: true });
    const texts = names
      .filter(name => /\.(html|js|css|json|svg|txt)$/.test(name))
      .map(name => join(dir, name));
    for (const [extension, encode] of Object.entries(encoders))
      await Promise.all(
        texts.map(async file => writeFile(`${file}.${extension}`, await encode(await readFile(file)))),
      );
  },
};

// The dependency container looks classes up by name, so the minifier has to keep class names.
export default defineConfig(({ isSsrBuild }) => ({
  base: './',
  plugins: [title, preload, notices, compress],
  build: {
    outDir: 'dist/client',
    copyPublicDir: !isSsrBuild,
    target: 'chrome85',
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      output: { keepNames: true, minify: { mangle: { keepNames: { class: true, function: false } } } },
    },
  },
  // Bundles all packages into the game server, which then runs without node_modules.
  ssr: { noExternal: isSsrBuild || undefined },
  test: {
    // On a busy machine, tests can take ten times as long, so these timeouts are long. They only stop tests
    // that hang.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    expect: { poll: { timeout: 300_000 } },
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
          globalSetup: 'tools/generate.mjs',
        },
      },
      {
        extends: true,
        test: { name: 'browser', include: ['tests/**/*.test.ts'], globalSetup: 'tests/browser.ts' },
      },
    ],
  },
}));
