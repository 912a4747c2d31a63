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
  headers?: Record<string, string>;
}
const html = (body: string): Page => ({ type: 'text/html; charset=utf-8', body });
const json = (body: unknown): Page => ({ type: 'application/json', body: JSON.stringify(body) });
const plain = (body: string): Page => ({ type: 'text/plain; charset=utf-8', body });

const pictures = import.meta.glob<string>('../assets/made/heads/*.png', {
  eager: true,
  query: '?inline',
  import: 'default',
});
/** The players' pictures, for pages from anywhere. */
const heads = Object.fromEntries(
  Object.entries(pictures).map(([file, address]) => {
    const [name] = file.match(/\d+/) ?? [];
    const body = Buffer.from(address.replace(/.*,/, ''), 'base64');
    const headers = { 'Access-Control-Allow-Origin': '*' };
    return [`/head/${name}`, () => ({ type: 'image/png', body, headers })];
  }),
);

/** Where the player sees this server. A proxy before it says whether the way there is encrypted. */
export const originOf = ({ headers }: IncomingMessage) =>
  `${/^(https|wss)\b/.test(String(headers['x-forwarded-proto'])) ? 'https' : 'http'}://${headers.host}`;

/** Only the game's own scripts run. Game servers, players' pictures and web pages may stand anywhere. */
const policy = [
  "default-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  'connect-src * ws: wss: data:',
  'frame-src *',
  "base-uri 'none'",
  "object-src 'none'",
].join('; ');

const filesOf = (folder: string) =>
  sirv(folder, {
    dev: true, // looks for each file anew: the game may be built again meanwhile
    gzip: true,
    brotli: true,
    etag: true,
    setHeaders(response, path) {
      // The names of these change with their content.
      const forEver = path.startsWith('/assets/');
      response.setHeader('Content-Security-Policy', policy);
      response.setHeader('Cache-Control', forEver ? 'public, max-age=31536000, immutable' : 'no-cache');
    },
  });

/** All that the server answers over HTTP: the built game, if there is one, and what it asks for besides. */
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
    ...heads,
  };

  return async (request: IncomingMessage, response: ServerResponse) => {
    const answer = (status: number, { type, body, headers }: Page) => {
      response.writeHead(status, { 'Content-Type': type, 'Cache-Control': 'no-cache', ...headers }).end(body);
    };
    const address = originOf(request) + request.url;
    if (!URL.canParse(address)) return answer(400, plain('no such address'));
    const url = new URL(address);

    if (request.method === 'POST' && url.pathname === '/log/record') {
      const report = await readReport(request);
      if (report) core.report(report);
      return report ? answer(200, json({ code: 0 })) : answer(400, json({ code: 1 }));
    }
    if (request.method !== 'GET' && request.method !== 'HEAD') return answer(405, plain('only to be read'));

    // All channels get the same update.
    const page = pages[url.pathname.replace(/^\/update\/[\w-]+\//, '/update/')]?.(url);
    if (page) return answer(200, page);
    if (!files) return answer(404, plain('the game is not built yet: npm run build'));
    return files(request, response, () => answer(404, plain('not found')));
  };
}
