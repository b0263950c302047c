/**
 * The browser's stand-in for the loopback server of devices: serves downloaded SCORM packages from IndexedDB.
 * See src/platform/staticServer and src/platform/browser/database.ts.
 */
const SCOPE = new URL(self.registration.scope);

const MEDIA_TYPES = {
  aac: 'audio/aac',
  avif: 'image/avif',
  bmp: 'image/bmp',
  css: 'text/css',
  gif: 'image/gif',
  htm: 'text/html',
  html: 'text/html',
  ico: 'image/x-icon',
  jpeg: 'image/jpeg',
  jpg: 'image/jpeg',
  js: 'text/javascript',
  json: 'application/json',
  m4a: 'audio/mp4',
  m4v: 'video/mp4',
  mjs: 'text/javascript',
  mov: 'video/quicktime',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  oga: 'audio/ogg',
  ogg: 'audio/ogg',
  ogv: 'video/ogg',
  pdf: 'application/pdf',
  png: 'image/png',
  svg: 'image/svg+xml',
  txt: 'text/plain',
  vtt: 'text/vtt',
  wasm: 'application/wasm',
  wav: 'audio/wav',
  webm: 'video/webm',
  webp: 'image/webp',
  xhtml: 'application/xhtml+xml',
  xml: 'application/xml',
  xsl: 'application/xslt+xml',
  xslt: 'application/xslt+xml',
};

const settled = request =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** A file's name can hold a "%" that its links don't escape. */
const decode = path =>
  path.replace(/(%[\da-f]{2})+/gi, escaped => {
    try {
      return decodeURIComponent(escaped);
    } catch {
      return escaped;
    }
  });

/** Packages are made on systems that ignore case, so their links often differ from their files' names. */
async function findFile(store, path) {
  const uris = [decode(path), path].map(spelling => `file:///${spelling.normalize()}`);
  const exact = await settled(store.get(uris[0]));
  if (exact) return exact;
  const wanted = uris.map(uri => uri.toLowerCase());
  const key = (await settled(store.getAllKeys())).find(uri => wanted.includes(uri.toLowerCase()));
  return key && settled(store.get(key));
}

async function readFile(path) {
  const opening = indexedDB.open('orvanta');
  // Only the app may create the database.
  opening.onupgradeneeded = () => opening.transaction.abort();
  const database = await settled(opening);
  try {
    const content = await findFile(database.transaction('files').objectStore('files'), path);
    return content instanceof Blob ? content : undefined;
  } finally {
    database.close();
  }
}

/**
 * Runs first in each page. Many packages save in an `unload` handler, which newer versions of Chrome refuse to
 * register, so this collects the handlers and calls them at `pagehide`.
 */
function restoreUnload() {
  const policy = document.featurePolicy;
  if (!policy?.features().includes('unload') || policy.allowsFeature('unload')) return;
  const handlers = new Set();
  const { addEventListener: add, removeEventListener: remove } = window;
  window.addEventListener = (type, ...rest) =>
    void (type === 'unload' ? handlers.add(rest[0]) : add(type, ...rest));
  window.removeEventListener = (type, ...rest) =>
    void (type === 'unload' ? handlers.delete(rest[0]) : remove(type, ...rest));
  Object.defineProperty(window, 'onunload', { value: null, writable: true });
  add('pagehide', () => {
    const inline = document.body?.getAttribute('onunload');
    for (const handler of [...handlers, window.onunload ?? (inline && new Function('event', inline))]) {
      try {
        if (handler) handler.call(window, new Event('unload'));
      } catch (error) {
        console.error(error);
      }
    }
  });
}

/** Runs first in each page. A synchronous request bypasses service workers, so it gets the file from the app. */
function redirectSynchronousRequests() {
  const { open } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.open = function (method, url, ...rest) {
    const isSynchronous = rest.length > 0 && !rest[0];
    const file = isSynchronous && window.top.findServedFile?.(new URL(url, document.baseURI).href);
    if (!file) return open.call(this, method, url, ...rest);
    const type = { xml: 'application/xml', json: 'application/json' }[/\.(\w+)(?:[?#]|$)/.exec(url)?.[1]];
    const fileUrl = URL.createObjectURL(new Blob([file], { type: type ?? 'text/plain' }));
    this.addEventListener('loadend', () => URL.revokeObjectURL(fileUrl), { once: true });
    return open.call(this, 'GET', fileUrl, false);
  };
}

const PAGE_SCRIPT = `<script>(${restoreUnload})();(${redirectSynchronousRequests})()</script>`;

/** Adds the script after the tags that set the page's mode and encoding. Leaves a UTF-16 page alone. */
async function withPageScript(page) {
  // One character per byte, whatever the page's encoding.
  const start = new TextDecoder('latin1').decode(await page.slice(0, 2048).arrayBuffer());
  if (start.includes('\0')) return page;
  const end = /^(?:\xef\xbb\xbf)?(?:\s|<!--[^]*?-->|<(?:!doctype|\?xml|html|head|meta)\b[^>]*>)*/i.exec(
    start,
  )[0].length;
  return new Blob([page.slice(0, end), PAGE_SCRIPT, page.slice(end)]);
}

/** Media elements seek with Range requests. */
function respondWith(content, type, range) {
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes', 'Cache-Control': 'no-store' };
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? [];
  if (first === undefined)
    return new Response(content, { headers: { ...headers, 'Content-Length': content.size } });
  const start = Number(first);
  const end = Math.min(last ? Number(last) : Infinity, content.size - 1);
  if (start > end) return new Response(null, { status: 416 });
  return new Response(content.slice(start, end + 1), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${start}-${end}/${content.size}` },
  });
}

async function serve(request) {
  const path = new URL(request.url).pathname
    .slice(SCOPE.pathname.length)
    .replace(/\/+/g, '/')
    .replace(/\/$/, '/index.html');
  const content = await readFile(path);
  if (!content) return new Response('Not found', { status: 404 });
  const type = MEDIA_TYPES[path.split('.').pop().toLowerCase()] ?? 'application/octet-stream';
  const isPage = type === 'text/html' && request.mode === 'navigate';
  return respondWith(isPage ? await withPageScript(content) : content, type, request.headers.get('Range'));
}

self.addEventListener('install', () => self.skipWaiting());

self.addEventListener('fetch', event => {
  if (event.request.url.startsWith(SCOPE.href)) event.respondWith(serve(event.request));
});
