/*
 * Collects the licences of third-party works while Vite builds the client or the server, and adds
 * them to the output as one text file. Packages are found through the modules that ended up in the
 * bundle, and their licences are read from their folders. Works that cannot be found this way,
 * such as fonts, sounds and helper functions, are listed by hand. A package whose licence cannot
 * be determined stops the build.
 */
import { readdirSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';

const mitLicence = (...holders: string[]) => `MIT License

${holders.map(holder => `Copyright (c) ${holder}`).join('\n')}

Permission is hereby granted, free of charge, to any person obtaining a copy
of this software and associated documentation files (the "Software"), to deal
in the Software without restriction, including without limitation the rights
to use, copy, modify, merge, publish, distribute, sublicense, and/or sell
copies of the Software, and to permit persons to whom the Software is
furnished to do so, subject to the following conditions:

The above copyright notice and this permission notice shall be included in all
copies or substantial portions of the Software.

THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR
IMPLIED, INCLUDING BUT NOT LIMITED TO THE WARRANTIES OF MERCHANTABILITY,
FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO EVENT SHALL THE
AUTHORS OR COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER
LIABILITY, WHETHER IN AN ACTION OF CONTRACT, TORT OR OTHERWISE, ARISING FROM,
OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE USE OR OTHER DEALINGS IN THE
SOFTWARE.`;

/** Reads the licence of an installed package, including the copyright notice. */
function licenceOf(folder: string): string {
  // Accepts both spellings in any case and with any ending, such as LICENSE, licence.md or
  // License-MIT.txt.
  const file = readdirSync(folder).find(name => /^licen[cs]e/i.test(name));
  if (file) return readFileSync(`${folder}/${file}`, 'utf8').trim();
  const { license, author } = JSON.parse(readFileSync(`${folder}/package.json`, 'utf8'));
  // The MIT text can stand in for a missing file only if package.json names the author as an
  // object. An author given as a plain string has no `name` and ends in the error.
  if (license !== 'MIT' || !author?.name)
    throw new Error(`${folder} contains no licence: add its notice to tools/notices.ts`);
  return mitLicence(`${author.name} <${author.email}>`);
}

/** Licences that apply to both the client and the server. */
const shared = () => ({
  'Fluent Emoji (icons in images)': mitLicence('Microsoft Corporation.'),
  'Vite and Rolldown (helper functions)': mitLicence(
    '2019-present, VoidZero Inc. and Vite contributors',
    '2024-present VoidZero Inc. & Contributors',
  ),
});

/** Licences of the fonts and other media that only the client contains. */
function media() {
  const notoHolder = "Copyright 2014-2021 Adobe (http://www.adobe.com/), with Reserved Font Name 'Source'.";
  const noto = licenceOf('node_modules/@fontsource/noto-sans-sc');
  // The keys become the headings in the text file, so they also say what each work is used for.
  return {
    // The licence file of this package names the wrong copyright holder.
    'Noto Sans SC (fonts, reduced to the characters in use)': noto.replace(/^Google Inc\.$/m, notoHolder),
    'ZCOOL KuaiLe (fonts, reduced to the characters in use)': licenceOf(
      'node_modules/@fontsource/zcool-kuaile',
    ),
    'Fluid (R3) General MIDI SoundFont (instruments in the music)': mitLicence(
      '2000-2002, 2008 Frank Wen',
      '2008 Toby Smithe',
    ),
  };
}

/** Adds the file `licenses.txt` to a build, with the licences of all third-party works in the build. */
export const notices: Plugin = {
  name: 'notices',
  generateBundle(_, bundle) {
    const isClient = this.environment.name === 'client';
    // For a server build, `isClient && media()` is false, which adds nothing when spread, and the
    // font packages are not read.
    const works: Record<string, string> = { ...shared(), ...(isClient && media()) };
    for (const file of Object.values(bundle)) {
      // Only chunks consist of modules; assets such as images have no module ids.
      for (const id of file.type === 'chunk' ? file.moduleIds : []) {
        const [folder, name] = /^.*\/node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(id) ?? [];
        // Many modules share a package, so its licence is only read for the first one.
        if (folder && name) works[name] ??= licenceOf(folder);
      }
    }
    const source = Object.entries(works)
      .map(([name, licence]) => `${name}\n${'='.repeat(name.length)}\n\n${licence}\n`)
      .join('\n\n');
    // `fileName` sets the exact name, whereas `name` would let the bundler add a hash.
    this.emitFile({ type: 'asset', fileName: 'licenses.txt', source });
  },
};
