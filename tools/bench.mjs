// Measures the size, speed and memory use of the game. `npm run bench -- 10` plays 10 rounds instead of 50.
import { runnerImport } from 'vite';

const { module } = await runnerImport('./tests/bench.ts');
await module.bench(Number(process.argv[2] ?? 50));
