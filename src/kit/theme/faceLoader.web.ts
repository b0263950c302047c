import { Asset } from 'expo-asset';

/** Downloads a face and registers it under its name. Rejects when the face cannot be used. */
export async function loadFace(name: string, source: string | number): Promise<void> {
  const face = new FontFace(name, `url(${JSON.stringify(Asset.fromModule(source).uri)})`);
  // Known before it is there, so that a glyph stays unseen until then and is no empty box.
  document.fonts.add(face);
  try {
    await face.load();
  } catch (error) {
    document.fonts.delete(face);
    throw error;
  }
}
