// Service worker that serves downloaded updates. Each update has its own folder in the browser's cache. Files
// that an update does not contain, such as settings.json, come from the installed game.
const folder = /myapp-remote-asset\/[^/]+\//;

addEventListener('fetch', event => {
  const { url, cache } = event.request;
  if (!folder.test(url)) return;
  const cached = caches.match(event.request, { ignoreSearch: true });
  event.respondWith(cached.then(found => found ?? fetch(url.replace(folder, ''), { cache })));
});
