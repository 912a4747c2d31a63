import type { IncomingMessage, ServerResponse } from 'node:http';
import sirv from 'sirv';
import { version } from '../release.json';
import type { Core } from './core';
import { readReport } from './errorReport';
import { agreement, download, help, privacy } from './pages';
import { createKey, createUpdates } from './updates';

const SERVICE_CALL = 'service';

interface Page {
  type: string;
  body: string | Buffer;
}
const html = (body: string): Page => ({ type: 'text/html; charset=utf-8', body });
const json = (body: unknown): Page => ({ type: 'application/json', body: JSON.stringify(body) });
const plain = (body: string): Page => ({ type: 'text/plain; charset=utf-8', body });

const images = import.meta.glob<string>('../assets/made/avatars/*.png', {
  eager: true,
  query: '?inline',
  import: 'default',
});
const avatars = Object.fromEntries(
  Object.entries(images).map(([file, address]) => {
    const [name] = file.match(/\d+/) ?? [];
    const body = Buffer.from(address.replace(/.*,/, ''), 'base64');
    return [`/avatar/${name}`, () => ({ type: 'image/png', body })];
  }),
);

/** The origin at which the client reaches this server. A proxy passes the client's protocol in a header. */
export const originOf = ({ headers }: IncomingMessage) =>
  `${/^(https|wss)\b/.test(String(headers['x-forwarded-proto'])) ? 'https' : 'http'}://${headers.host}`;

/** Headers that let the Android application, which has another origin, load avatars and updates. */
const sharing = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': 'content-type',
};

const filesOf = (folder: string) =>
  sirv(folder, {
    dev: true, // rereads the files on every request, since the game may be rebuilt while the server runs
    gzip: true,
    brotli: true,
    etag: true,
    setHeaders(response, path) {
      // The names of the files in `assets` contain a hash of the content.
      const isImmutable = path.startsWith('/assets/');
      // The rest of the policy is in index.html. Browsers accept `frame-ancestors` only in a header.
      response.setHeader('Content-Security-Policy', "frame-ancestors 'self'");
      response.setHeader('Cache-Control', isImmutable ? 'public, max-age=31536000, immutable' : 'no-cache');
    },
  });

/**
 * Creates the handler for HTTP requests. It serves the game, settings, updates, and pages such as the terms
 * of use.
 */
export function createSite(core: Core, folder: string | undefined, drive: boolean) {
  const updates = createUpdates(createKey(), folder);
  const newest = () => core.version ?? version;
  const files = folder ? filesOf(folder) : undefined;

  const settings = ({ origin, protocol, hostname, port }: URL) => ({
    servers: [
      protocol === 'https:'
        ? { ip: `wss://${hostname}`, port: Number(port || 443) }
        : { ip: `ws://${hostname}`, port: Number(port || 80) },
    ],
    logUrl: `${origin}/log/record`,
    updateUrl: origin,
    pageUrl: origin,
    helpUrl: `${origin}/tovra_h5/online/index.html#/help_center_tovra`,
    serviceCall: SERVICE_CALL,
    updateKey: updates.key,
    mail: 'account@example.com',
    drive,
  });

  const pages: Record<string, (url: URL) => Page | undefined> = {
    '/': ({ searchParams }) => (searchParams.has('package_name') ? html(privacy) : undefined),
    '/user': () => html(agreement),
    '/tovra_h5/online/index.html': () => html(help(SERVICE_CALL)),
    '/newest': ({ searchParams }) => html(download(searchParams)),
    '/settings.json': url => json(settings(url)),
    '/update/project.json': () => ({ type: 'application/json', body: updates.manifest(newest()) }),
    '/update/project.json.sig': () => plain(updates.signature(newest())),
    ...avatars,
  };

  return async (request: IncomingMessage, response: ServerResponse) => {
    for (const [name, value] of Object.entries(sharing)) response.setHeader(name, value);
    const respond = (status: number, { type, body }: Page) => {
      response.writeHead(status, { 'Content-Type': type, 'Cache-Control': 'no-cache' }).end(body);
    };
    const address = originOf(request) + request.url;
    if (!URL.canParse(address)) return respond(400, plain('invalid address'));
    const url = new URL(address);

    if (request.method === 'POST' && url.pathname === '/log/record') {
      const report = await readReport(request);
      if (report) core.report(report);
      return report ? respond(200, json({ code: 0 })) : respond(400, json({ code: 1 }));
    }
    if (request.method === 'OPTIONS') return response.writeHead(204).end();
    if (request.method !== 'GET' && request.method !== 'HEAD')
      return respond(405, plain('method not allowed'));

    // All channels get the same update, so the name of the channel is removed from the path.
    const page = pages[url.pathname.replace(/^\/update\/[\w-]+\//, '/update/')]?.(url);
    if (page) return respond(200, page);
    if (!files) return respond(404, plain('the game is not built yet, run: npm run build'));
    return files(request, response, () => respond(404, plain('not found')));
  };
}
