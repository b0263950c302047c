/** In place of both storages of the device: every store starts anew. */
const storage = {
  getItem: async () => null,
  setItem: async () => {},
  removeItem: async () => {},
  keys: async () => [],
};

export const keyValueStorage = storage;
export const secureStorage = storage;
