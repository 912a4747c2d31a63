// Service worker that runs downloaded updates. An update is in the browser's cache under a folder of its own; files
// missing there, such as the settings, come from the installed game.
const folder = /myapp-remote-asset\/[^/]+\//;

addEventListener('fetch', event => {
  const { url, cache } = event.request;
  if (!folder.test(url)) return;
  const cached = caches.match(event.request, { ignoreSearch: true });
  event.respondWith(cached.then(found => found ?? fetch(url.replace(folder, ''), { cache })));
});
