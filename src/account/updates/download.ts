import { settings } from '../../connection';
import { IdleTimeout, watchBody } from '../../engine';
import { versionOf } from './openUpdate';
import { startAttempts } from './startAttempts';
import { StorageError, storage, type UpdateFolder } from './storage';

/** Describes a version of the game and its files. */
export interface Manifest {
  version: string;
  /**
   * URL of this version's files, relative to the update server. Once installed, this version looks for the
   * next version's manifest at the same URL.
   */
  packageUrl: string;
  files: Record<string, FileCheck>;
}

interface FileCheck {
  size: number;
  /** The checksum as a hexadecimal string. */
  sha256: string;
}

export type UpdateReport =
  | { kind: 'manifest not found' | 'manifest not usable' | 'up to date' | 'new version' | 'finished' }
  | { kind: 'progress'; downloadedBytes: number; totalBytes: number }
  | { kind: 'file failed'; file: string; message: string }
  | { kind: 'failed' | 'not stored'; message: string };

/** Time limit for the download of the manifest, in seconds. */
const MANIFEST_TIMEOUT = 10;
/** Downloads fail after this many seconds without new data. */
const IDLE_TIMEOUT = 30;

/** MIME types by file extension. The server may send wrong types. */
const mimeTypes: Record<string, string> = {
  html: 'text/html',
  js: 'text/javascript',
  css: 'text/css',
  json: 'application/json',
};
const mimeTypeOf = (file: string) => mimeTypes[file.slice(file.lastIndexOf('.') + 1)] ?? '';

/** Finds, downloads and verifies the next version of the game. */
export class AssetsManager {
  onReport?: (report: UpdateReport) => void;
  /** The manifest of the running version. After a successful update, the manifest of the new version. */
  local: Manifest;

  private offered?: Manifest;
  private idle?: IdleTimeout;

  constructor(
    installed: Manifest,
    /** Returns a negative number if the offered version is newer. */
    private readonly compare: (installed: string, offered: string) => number,
  ) {
    this.local = { ...installed, version: versionOf(installed) };
  }

  get totalBytes(): number {
    return sizeOf(Object.values(this.offered?.files ?? {}));
  }

  /** The folder of the new version. Only valid after a successful update. */
  get searchPaths(): string[] {
    return [folderOf(this.local)];
  }

  async check(): Promise<void> {
    // Games without an update server get their updates in another way, for example from an app store.
    const answers = settings.updateUrl ? await getManifest(this.local).catch(warn) : undefined;
    if (!answers) {
      this.report({ kind: 'manifest not found' });
      return;
    }
    const manifest = await readManifest(...answers).catch(warn);
    if (!manifest) {
      this.report({ kind: 'manifest not usable' });
      return;
    }
    const isNewer =
      this.compare(this.local.version, manifest.version) < 0 &&
      !startAttempts.areExhausted(folderOf(manifest));
    this.offered = isNewer ? manifest : undefined;
    this.report({ kind: isNewer ? 'new version' : 'up to date' });
  }

  /** Downloads all files that have not been downloaded yet. */
  async update(): Promise<void> {
    if (!this.offered) await this.check();
    if (this.offered) await this.fetchFiles(this.offered).catch(error => this.fail(error));
  }

  private async fetchFiles(manifest: Manifest): Promise<void> {
    this.idle ??= new IdleTimeout(IDLE_TIMEOUT);
    const { idle, totalBytes } = this;
    const folder = await storage.open(folderOf(manifest));
    const missing = await findMissing(folder, manifest);
    const missingBytes = sizeOf(missing.map(([, check]) => check));
    await folder.reserve(missingBytes);

    let downloadedBytes = totalBytes - missingBytes;
    const progress = (bytes: number) => {
      downloadedBytes = Math.min(downloadedBytes + bytes, totalBytes);
      this.report({ kind: 'progress', downloadedBytes, totalBytes });
    };
    const fetchFile = async (file: string, check: FileCheck) => {
      const answer = await get(new URL(file, onServer(manifest.packageUrl)).href, idle);
      const content = await readChecked(answer, check, bytes => {
        idle.renew();
        progress(bytes);
      });
      await folder.write(file, content, mimeTypeOf(file), check.sha256);
    };
    const errors: unknown[] = [];
    const fetches = missing.map(([file, check]) =>
      fetchFile(file, check).catch(error => {
        errors.push(error);
        this.report({ kind: 'file failed', file, message: String(error) });
      }),
    );
    await Promise.all(fetches);
    const unstored = errors.find(error => error instanceof StorageError);
    if (unstored) throw unstored;
    if (errors.length > 0) throw new Error(`${errors.length} files could not be downloaded`);
    this.local = manifest;
    this.report({ kind: 'finished' });
  }

  private fail(error: unknown): void {
    const kind = error instanceof StorageError ? 'not stored' : 'failed';
    this.report({ kind, message: String(error) });
  }

  private report(report: UpdateReport): void {
    this.onReport?.(report);
  }
}

const sizeOf = (files: FileCheck[]) => files.reduce((sum, { size }) => sum + size, 0);
const onServer = (path: string) => new URL(path, `${settings.updateUrl}/`).href;
const folderOf = ({ version }: Manifest) => `${storage.path}${version}/`;

const warn = (error: unknown) => void console.warn('update:', error);

/** Fetches a URL. Bypasses the browser's cache, which may contain a corrupt copy. */
async function get(address: string, { signal }: IdleTimeout): Promise<Response> {
  const answer = await fetch(address, { cache: 'no-store', signal });
  if (!answer.ok) throw new Error(`${address}: HTTP ${answer.status}`);
  return answer;
}

/** Fetches the next version's manifest and its signature. */
async function getManifest({ packageUrl }: Manifest): Promise<[content: ArrayBuffer, signature: string]> {
  const address = onServer(`${packageUrl}project.json`);
  const idle = new IdleTimeout(MANIFEST_TIMEOUT);
  return Promise.all([
    get(address, idle).then(answer => answer.arrayBuffer()),
    get(`${address}.sig`, idle).then(answer => answer.text()),
  ]).finally(() => idle.stop());
}

async function findMissing(folder: UpdateFolder, { files }: Manifest): Promise<[string, FileCheck][]> {
  const entries = Object.entries(files);
  const areKept = await Promise.all(entries.map(([file, { sha256 }]) => folder.contains(file, sha256)));
  return entries.filter((_, i) => !areKept[i]);
}

/** Reads a response and checks its size and checksum. Calls `onChunk` with the size of each new chunk. */
async function readChecked(
  answer: Response,
  { size, sha256 }: FileCheck,
  onChunk: (bytes: number) => void,
): Promise<ArrayBuffer> {
  let left = size;
  const body = watchBody(answer, bytes => {
    left -= bytes;
    if (left < 0) throw new Error('the file is too long');
    onChunk(bytes);
  });
  const content = await body.arrayBuffer();
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', content));
  const found = Array.from(digest, byte => byte.toString(16).padStart(2, '0')).join('');
  if (left > 0 || found !== sha256) throw new Error('the file does not match its checksum');
  return content;
}

async function readManifest(content: ArrayBuffer, signature: string): Promise<Manifest> {
  const curve = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('spki', bytes(settings.updateKey), curve, false, ['verify']);
  const isGenuine = await crypto.subtle.verify(curve, key, bytes(signature), content);
  if (!isGenuine) throw new Error('the manifest has an invalid signature');
  const manifest: Manifest = JSON.parse(new TextDecoder().decode(content));
  const invalid = [manifest.version, ...Object.keys(manifest.files)].find(path => !staysInside(path));
  if (invalid !== undefined) throw new Error(`the manifest contains the invalid path "${invalid}"`);
  return manifest;
}

/** Returns whether a relative path is normalised and does not lead out of its base folder. */
function staysInside(path: string): boolean {
  return new URL(path, 'http://folder/').href === `http://folder/${encodeURI(path)}`;
}

function bytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), character => character.charCodeAt(0));
}
