import { settings } from '../../connection';
import { clock, type Timer } from '../../engine';
import { versionOf } from './openUpdate';
import { storage } from './storage';
import { tries } from './tries';

/** What belongs to a version of the game. */
export interface Manifest {
  version: string;
  /**
   * Where its files lie, from the address of the updates on. That of the installed game says where the manifest
   * of the next one lies.
   */
  packageUrl: string;
  files: Record<string, FileCheck>;
}

interface FileCheck {
  size: number;
  /** In hexadecimal digits. */
  sha256: string;
}

export type UpdateReport =
  | { kind: 'manifest not found' | 'manifest not usable' | 'up to date' | 'new version' | 'finished' }
  | { kind: 'progress'; downloadedBytes: number; totalBytes: number }
  | { kind: 'file failed'; file: string; message: string }
  | { kind: 'failed'; message: string };

/** Seconds until a server that does not answer counts as failed, and until one does that sends nothing more. */
const TIMEOUT = { manifest: 10, silence: 30 };

/** By their endings. What a server calls them may keep the game from starting; all others need no type. */
const types: Record<string, string> = {
  html: 'text/html',
  js: 'text/javascript',
  css: 'text/css',
  json: 'application/json',
};
const typeOf = (file: string) => types[file.slice(file.lastIndexOf('.') + 1)] ?? '';

/** Ends all fetches of a download, and those tried after it, when none of them has brought anything for a while. */
class IdleTimeout {
  private readonly end = new AbortController();
  private timer?: Timer;

  constructor() {
    this.renew();
  }

  get signal(): AbortSignal {
    return this.end.signal;
  }

  renew(): void {
    this.timer?.stop();
    this.timer = clock.after(TIMEOUT.silence, () => this.end.abort(new Error('the server is silent')));
  }
}

/**
 * Finds and fetches the next version of the game. A manifest counts only with the signature of the makers, a file
 * only with the size and the checksum in it, and none is used before all are there.
 */
export class AssetsManager {
  onReport?: (report: UpdateReport) => void;
  /** The installed version; after an update the new one. */
  local: Manifest;

  private offered?: Manifest;
  private idle?: IdleTimeout;

  constructor(
    installed: Manifest,
    /** Below 0 if the second version is newer. */
    private readonly compare: (installed: string, offered: string) => number,
  ) {
    this.local = { ...installed, version: versionOf(installed) };
  }

  get totalBytes(): number {
    return Object.values(this.offered?.files ?? {}).reduce((sum, { size }) => sum + size, 0);
  }

  /** Where the local version lies once it has been fetched. */
  get searchPaths(): string[] {
    return [folderOf(this.local)];
  }

  async check(): Promise<void> {
    const answers = await getManifest(this.local).catch(warn);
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
      this.compare(this.local.version, manifest.version) < 0 && !tries.areOver(folderOf(manifest));
    this.offered = isNewer ? manifest : undefined;
    this.report({ kind: isNewer ? 'new version' : 'up to date' });
  }

  /** Fetches what is not there yet; called again, what has failed. */
  async update(): Promise<void> {
    if (!this.offered) await this.check();
    if (this.offered) await this.fetchFiles(this.offered).catch(error => this.fail(error));
  }

  private async fetchFiles(manifest: Manifest): Promise<void> {
    this.idle ??= new IdleTimeout();
    const { idle, totalBytes } = this;
    const { cache, address } = await storage.open(folderOf(manifest));
    let downloadedBytes = 0;
    const progress = (bytes: number) => {
      downloadedBytes = Math.min(downloadedBytes + bytes, totalBytes);
      this.report({ kind: 'progress', downloadedBytes, totalBytes });
    };
    const failed: string[] = [];
    const fetchFile = async (file: string, check: FileCheck) => {
      const kept = await cache.match(address + file);
      if (kept?.headers.get('ETag') === check.sha256) {
        progress(check.size);
        return;
      }
      const answer = await get(new URL(file, onServer(manifest.packageUrl)).href, idle.signal);
      const content = await readChecked(answer, check, bytes => {
        idle.renew();
        progress(bytes);
      });
      const headers = { 'Content-Type': typeOf(file), ETag: check.sha256 };
      await cache.put(address + file, new Response(content, { headers }));
    };
    const fetches = Object.entries(manifest.files).map(([file, check]) =>
      fetchFile(file, check).catch(error => {
        failed.push(file);
        this.report({ kind: 'file failed', file, message: String(error) });
      }),
    );
    await Promise.all(fetches);
    if (failed.length > 0) throw new Error(`${failed.length} files are missing`);
    this.local = manifest;
    this.report({ kind: 'finished' });
  }

  private fail(error: unknown): void {
    this.report({ kind: 'failed', message: String(error) });
  }

  private report(report: UpdateReport): void {
    this.onReport?.(report);
  }
}

const onServer = (path: string) => new URL(path, `${settings.updateUrl}/`).href;
const folderOf = ({ version }: Manifest) => `${storage.path}${version}/`;

const warn = (error: unknown) => void console.warn('update:', error);

/** Always from the server: a broken copy must not be taken for the next try. */
async function get(
  address: string,
  signal = AbortSignal.timeout(TIMEOUT.manifest * 1000),
): Promise<Response> {
  const answer = await fetch(address, { cache: 'no-store', signal });
  if (!answer.ok) throw new Error(`${address}: HTTP ${answer.status}`);
  return answer;
}

/** What the next version consists of, and who says so. */
async function getManifest({ packageUrl }: Manifest): Promise<[content: ArrayBuffer, signature: string]> {
  const address = onServer(`${packageUrl}project.json`);
  return Promise.all([
    get(address).then(answer => answer.arrayBuffer()),
    get(`${address}.sig`).then(answer => answer.text()),
  ]);
}

/** `onPiece` is told how many bytes have arrived. */
async function readChecked(
  { body }: Response,
  { size, sha256 }: FileCheck,
  onPiece: (bytes: number) => void,
): Promise<ArrayBuffer> {
  let left = size;
  const pieces = new TransformStream<Uint8Array, Uint8Array>({
    transform(piece, sink) {
      left -= piece.length;
      if (left < 0) throw new Error('too long');
      onPiece(piece.length);
      sink.enqueue(piece);
    },
  });
  const content = await new Response(body?.pipeThrough(pieces)).arrayBuffer();
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', content));
  const found = Array.from(digest, byte => byte.toString(16).padStart(2, '0')).join('');
  if (left > 0 || found !== sha256) throw new Error('not the right file');
  return content;
}

async function readManifest(content: ArrayBuffer, signature: string): Promise<Manifest> {
  const curve = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('spki', bytes(settings.updateKey), curve, false, ['verify']);
  const isGenuine = await crypto.subtle.verify(curve, key, bytes(signature), content);
  if (!isGenuine) throw new Error('the manifest has a wrong signature');
  const manifest: Manifest = JSON.parse(new TextDecoder().decode(content));
  const stray = [manifest.version, ...Object.keys(manifest.files)].find(path => !staysInside(path));
  if (stray !== undefined) throw new Error(`the manifest names "${stray}"`);
  return manifest;
}

/** Whether a path leads into the folder in which it is used, and straight. */
function staysInside(path: string): boolean {
  return new URL(path, 'http://folder/').href === `http://folder/${encodeURI(path)}`;
}

function bytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), character => character.charCodeAt(0));
}
