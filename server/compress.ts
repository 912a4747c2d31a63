import { existsSync } from 'node:fs';
import { readdir, readFile, rename, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const ways = {
  gz: (content: Buffer) => promisify(gzip)(content),
  br: (content: Buffer) =>
    promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 11 } }),
};

/** Puts smaller copies beside all text files of a folder; the next start finds them there. */
export async function compress(folder: string) {
  const names = await readdir(folder, { recursive: true });
  const texts = names.filter(name => /\.(html|js|css|json|svg)$/.test(name)).map(name => join(folder, name));
  await Promise.all(
    texts.flatMap(file =>
      Object.entries(ways).map(async ([end, way]) => {
        const made = `${file}.${end}`;
        if (existsSync(made) && (await stat(made)).mtimeMs > (await stat(file)).mtimeMs) return;
        // Renamed when complete: another server may be starting here at the same time.
        const draft = `${made}.${process.pid}`;
        await writeFile(draft, await way(await readFile(file)));
        await rename(draft, made);
      }),
    ),
  );
}
