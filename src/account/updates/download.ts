import { settings } from '../../connection';
import { storage, versionOf } from './installed';

/** What belongs to a version of the game. */
export interface Manifest {
  version: string;
  /** Where its files lie. That of the installed game says where the manifest of the next one lies. */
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

/** Seconds until a server that does not answer counts as failed. */
const TIMEOUT = { manifest: 10, file: 30 };

/**
 * Finds and fetches the next version of the game. A manifest counts only with the signature of the makers, a file
 * only with the size and the checksum in it, and none is used before all are there.
 */
export class AssetsManager {
  onReport?: (report: UpdateReport) => void;
  /** The installed version; after an update the new one. */
  local: Manifest;

  private offered?: Manifest;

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
    return [`${storage.path}${this.local.version}/`];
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
    const isNewer = this.compare(this.local.version, manifest.version) < 0;
    this.offered = isNewer ? manifest : undefined;
    this.report({ kind: isNewer ? 'new version' : 'up to date' });
  }

  /** Fetches what is not there yet; called again, what has failed. */
  async update(): Promise<void> {
    if (!this.offered) await this.check();
    if (this.offered) await this.fetchFiles(this.offered).catch(error => this.fail(error));
  }

  private async fetchFiles(manifest: Manifest): Promise<void> {
    const { cache, address } = await storage.open(`${storage.path}${manifest.version}/`);
    const { totalBytes } = this;
    let downloadedBytes = 0;
    const failed: string[] = [];
    const fetchFile = async (file: string, check: FileCheck) => {
      const kept = await cache.match(address + file);
      if (kept?.headers.get('ETag') !== check.sha256) {
        await cache.put(address + file, await getChecked(new URL(file, manifest.packageUrl).href, check));
      }
      downloadedBytes += check.size;
      this.report({ kind: 'progress', downloadedBytes, totalBytes });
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

const warn = (error: unknown) => void console.warn('update:', error);

/** Always from the server: a broken copy must not be taken for the next try. */
async function get(address: string, seconds: number): Promise<Response> {
  const answer = await fetch(address, { cache: 'no-store', signal: AbortSignal.timeout(seconds * 1000) });
  if (!answer.ok) throw new Error(`${address}: HTTP ${answer.status}`);
  return answer;
}

/** What the next version consists of, and who says so. */
async function getManifest({ packageUrl }: Manifest): Promise<[content: ArrayBuffer, signature: string]> {
  const address = new URL(`${packageUrl}project.json`, `${settings.updateUrl}/`).href;
  return Promise.all([
    get(address, TIMEOUT.manifest).then(answer => answer.arrayBuffer()),
    get(`${address}.sig`, TIMEOUT.manifest).then(answer => answer.text()),
  ]);
}

async function getChecked(address: string, { size, sha256 }: FileCheck): Promise<Response> {
  const answer = await get(address, TIMEOUT.file);
  const content = await answer.arrayBuffer();
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', content));
  const found = Array.from(digest, byte => byte.toString(16).padStart(2, '0')).join('');
  if (content.byteLength !== size || found !== sha256) throw new Error(`${address}: not the right file`);
  const type = answer.headers.get('Content-Type') ?? '';
  return new Response(content, { headers: { 'Content-Type': type, ETag: sha256 } });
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
