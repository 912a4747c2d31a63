// Reduces one font to the given characters. Each font has its own worker, because compressing a font takes
// about a second.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { parentPort, workerData } from 'node:worker_threads';
import subset from 'subset-font';

const { file, characters, targetFormat } = workerData;
const font = readFileSync(createRequire(import.meta.url).resolve(file));
const LICENCE_URL = 14;
parentPort.postMessage(await subset(font, characters, { targetFormat, preserveNameIds: [LICENCE_URL] }));
