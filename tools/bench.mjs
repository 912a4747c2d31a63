// Measures the game and prints what it found; it judges nothing. `npm run bench -- 10` plays ten rounds instead of fifty.
import { runnerImport } from 'vite';

const { module } = await runnerImport('./tests/bench.ts');
await module.bench(Number(process.argv[2] ?? 50));
