import { Asset } from 'expo-asset';

/** Only secure pages have `caches`. */
const openCache = async () => globalThis.caches?.open('fonts').catch(() => undefined);

/** Downloads a face only once, as devices do, so that later starts don't wait for the network. */
async function fetchFace(url: string) {
  const cache = await openCache();
  const stored = await cache?.match(url).catch(() => undefined);
  if (stored) return stored.arrayBuffer();
  const response = await fetch(url);
  if (!response.ok) throw new Error(`The font ${url} could not be downloaded`);
  await cache?.put(url, response.clone()).catch((error: unknown) => console.warn(error));
  return response.arrayBuffer();
}

/** Downloads a font face and registers it by name. Rejects if it can't be loaded. */
export async function loadFace(name: string, source: string | number): Promise<void> {
  const { uri } = Asset.fromModule(source);
  const isRemote = new URL(uri, window.location.href).origin !== window.location.origin;
  const data = isRemote ? await fetchFace(uri) : `url(${JSON.stringify(uri)})`;
  // Covers every weight, so that the browser doesn't embolden a bold face again.
  const face = new FontFace(name, data, { weight: '100 900' });
  // Register before loading, so glyphs are invisible rather than empty boxes in the meantime.
  document.fonts.add(face);
  try {
    await face.load();
  } catch (error) {
    document.fonts.delete(face);
    // A bad download would be reused at every start.
    await (await openCache())?.delete(uri);
    throw error;
  }
}
