// A downloaded update runs from a folder of its own. It lies in the browser's cache; what it lacks, such as the
// settings, comes from the installed game.
const folder = /myapp-remote-asset\/[^/]+\//;

addEventListener('fetch', event => {
  const { url, cache } = event.request;
  if (!folder.test(url)) return;
  const kept = caches.match(event.request, { ignoreSearch: true });
  event.respondWith(kept.then(found => found ?? fetch(url.replace(folder, ''), { cache })));
});
