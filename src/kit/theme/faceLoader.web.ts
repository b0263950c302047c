import { loadAsync, unloadAsync, type FontSource } from 'expo-font';

/** Downloads a face and registers it under its name. Rejects when the face cannot be used. */
export async function loadFace(name: string, source: FontSource): Promise<void> {
  try {
    await loadAsync(name, source);
    // The loader is content with a style rule, also when the rule's file is missing or broken.
    const faces = await document.fonts.load(`16px "${name}"`);
    if (faces.length === 0) throw new Error(`Font face ${name} not loaded`);
  } catch (error) {
    await unloadAsync(name);
    throw error;
  }
}
