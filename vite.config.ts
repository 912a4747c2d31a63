import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';

/** What the first screen waits for arrives along with the script that asks for it. */
const preload: Plugin = {
  name: 'preload',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const link = (href: string, as: string) => ({
        tag: 'link',
        injectTo: 'head' as const,
        attrs: { rel: 'preload', href: `./${href}`, as, crossorigin: true },
      });
      const first = Object.values(bundle).flatMap(file => {
        const [source = ''] = file.type === 'asset' ? file.originalFileNames : [];
        if (source.includes('made/fonts/start/')) return link(file.fileName, 'font');
        return /made\/(start|sunrise)\.webp$/.test(source) ? link(file.fileName, 'fetch') : [];
      });
      return [link('settings.json', 'fetch'), ...first];
    },
  },
};

// Class names are data: the object container binds by them, so the built files keep them.
export default defineConfig({
  base: './',
  plugins: [preload],
  build: {
    outDir: 'dist/client',
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      output: { keepNames: true, minify: { mangle: { keepNames: { class: true, function: false } } } },
    },
  },
  server: {
    proxy: Object.fromEntries(
      '/plexo /settings.json /user /?package_name /tovra_h5 /newest /update /log /head'
        .split(' ')
        .map(path => [path, { target: 'http://127.0.0.1:8086', ws: path === '/plexo' }]),
    ),
  },
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
          environment: 'node',
          testTimeout: 60_000,
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          environment: 'node',
          testTimeout: 120_000,
          hookTimeout: 120_000,
        },
      },
    ],
  },
});
