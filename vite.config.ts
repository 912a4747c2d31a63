import { defineConfig } from 'vitest/config';

// Class names are data: the object container binds by them, so the built files keep them.
export default defineConfig({
  base: './',
  build: {
    outDir: 'dist/client',
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
    rolldownOptions: { output: { keepNames: true } },
  },
  server: {
    proxy: Object.fromEntries(
      ['/plexo', '/settings.json', '/user', '/tovra_h5', '/newest', '/update', '/log', '/head'].map(path => [
        path,
        { target: 'http://127.0.0.1:8086', ws: path === '/plexo' },
      ]),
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
