const createStorage = () => {
  const entries = new Map<string, string>();
  return {
    getItem: async (key: string) => entries.get(key) ?? null,
    setItem: async (key: string, value: string) => void entries.set(key, value),
    removeItem: async (key: string) => void entries.delete(key),
    keys: async () => [...entries.keys()],
    clear: () => entries.clear(),
  };
};

/** In place of both storages of the device. */
export const keyValueStorage = createStorage();
export const secureStorage = createStorage();
