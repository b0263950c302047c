import { Asset } from 'expo-asset';

/** Downloads a font face and registers it by name. Rejects if it can't be loaded. */
export async function loadFace(name: string, source: string | number): Promise<void> {
  const face = new FontFace(name, `url(${JSON.stringify(Asset.fromModule(source).uri)})`);
  // Register before loading, so glyphs are invisible rather than empty boxes in the meantime.
  document.fonts.add(face);
  try {
    await face.load();
  } catch (error) {
    document.fonts.delete(face);
    throw error;
  }
}
