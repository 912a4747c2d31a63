import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';

/** What the first screen waits for arrives along with the script that asks for it. */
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

/** The game's name is there before any script is. */
const welcome: Plugin = {
  name: 'welcome',
  transformIndexHtml: {
    order: 'pre',
    handler: async html => html.replace('<!-- name -->', await readFile('assets/made/name.svg', 'utf8')),
  },
};

const ways = { gz: promisify(gzip), br: promisify(brotliCompress) };

/** Puts smaller copies beside the text files of the game; its hosts need not make them. */
const compress: Plugin = {
  name: 'compress',
  apply: (_, { isSsrBuild }) => !isSsrBuild,
  async writeBundle({ dir = '.' }) {
    const names = await readdir(dir, { recursive: true });
    const texts = names.filter(name => /\.(html|js|css|json|svg)$/.test(name)).map(name => join(dir, name));
    for (const [ending, way] of Object.entries(ways))
      await Promise.all(
        texts.map(async file => writeFile(`${file}.${ending}`, await way(await readFile(file)))),
      );
  },
};

// Class names are data: the object container binds by them, so the built files keep them.
export default defineConfig(({ isSsrBuild }) => ({
  base: './',
  plugins: [welcome, preload, compress],
  build: {
    outDir: 'dist/client',
    target: 'chrome85',
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      output: { keepNames: true, minify: { mangle: { keepNames: { class: true, function: false } } } },
    },
  },
  // The built game server needs no installed packages.
  ssr: { noExternal: isSsrBuild || undefined },
  test: {
    // These only end what hangs: a busy machine may take its time.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 100_000 } },
    projects: [
      {
        extends: true,
        test: { name: 'unit', include: ['src/**/*.test.ts', 'server/**/*.test.ts'] },
      },
      {
        extends: true,
        test: { name: 'browser', include: ['tests/**/*.test.ts'], globalSetup: 'tests/browser.ts' },
      },
    ],
  },
}));
