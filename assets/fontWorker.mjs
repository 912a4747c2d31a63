// Cuts one font, in a thread of its own: packing takes a second each.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { parentPort, workerData } from 'node:worker_threads';
import subset from 'subset-font';

const { file, characters, targetFormat } = workerData;
const font = readFileSync(createRequire(import.meta.url).resolve(file));
parentPort.postMessage(await subset(font, characters, { targetFormat }));
