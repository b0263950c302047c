import { Asset } from 'expo-asset';

/** Keeps a copy for a start without a connection, as devices do. Only secure pages have `caches`. */
async function fetchFace(url: string) {
  const cache = await globalThis.caches?.open('fonts').catch(() => undefined);
  const fresh = await fetch(url).catch(() => undefined);
  if (fresh?.ok) cache?.put(url, fresh.clone()).catch((error: unknown) => console.warn(error));
  const response = fresh?.ok ? fresh : await cache?.match(url);
  if (!response) throw new Error(`The font ${url} could not be downloaded`);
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
    throw error;
  }
}
