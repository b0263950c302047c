import { keyValueStorage } from '#/platform/keyValueStorage';

const KEY = 'opened-messages';
const LIMIT = 20;

/** Remembers that a push message was opened. Returns whether it had been opened before. */
export async function markOpened(id: string | undefined): Promise<boolean> {
  if (!id) return false;
  try {
    const ids: string[] = JSON.parse((await keyValueStorage.getItem(KEY)) ?? '[]');
    if (ids.includes(id)) return true;
    await keyValueStorage.setItem(KEY, JSON.stringify([...ids, id].slice(-LIMIT)));
  } catch (error) {
    console.warn('Failed to remember an opened message', error);
  }
  return false;
}
