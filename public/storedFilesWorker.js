/**
 * The browser's stand-in for the loopback server of devices: serves downloaded SCORM packages from IndexedDB.
 * See src/platform/staticServer and src/platform/browser/database.ts.
 */
const SCOPE = new URL(self.registration.scope);

const MEDIA_TYPES = {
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
  mjs: 'text/javascript',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  ogg: 'audio/ogg',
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
};

const settled = request =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function readFile(path) {
  const opening = indexedDB.open('orvanta');
  // Only the app may create the database.
  opening.onupgradeneeded = () => opening.transaction.abort();
  const database = await settled(opening);
  try {
    const content = await settled(database.transaction('files').objectStore('files').get(`file:///${path}`));
    return content instanceof Blob ? content : undefined;
  } finally {
    database.close();
  }
}

/** Media elements seek with Range requests. */
function respondWith(content, type, range) {
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes', 'Cache-Control': 'no-store' };
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? [];
  if (first === undefined) return new Response(content, { headers });
  const start = Number(first);
  const end = Math.min(last ? Number(last) : Infinity, content.size - 1);
  if (start > end) return new Response(null, { status: 416 });
  return new Response(content.slice(start, end + 1), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${start}-${end}/${content.size}` },
  });
}

async function serve(request) {
  const path = decodeURIComponent(new URL(request.url).pathname.slice(SCOPE.pathname.length))
    .normalize()
    .replace(/\/+/g, '/')
    .replace(/\/$/, '/index.html');
  const content = await readFile(path);
  if (!content) return new Response('Not found', { status: 404 });
  const type = MEDIA_TYPES[path.split('.').pop().toLowerCase()] ?? 'application/octet-stream';
  return respondWith(content, type, request.headers.get('Range'));
}

self.addEventListener('install', () => self.skipWaiting());

self.addEventListener('fetch', event => {
  if (event.request.url.startsWith(SCOPE.href)) event.respondWith(serve(event.request));
});
