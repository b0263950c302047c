const urls = new Set<string>();

/** A URL for a picked or recorded file, valid until `revokeCopies`. */
export const createCopyUrl = (content: Blob) => {
  const url = URL.createObjectURL(content);
  urls.add(url);
  return url;
};

export const revokeCopies = () => {
  urls.forEach(url => URL.revokeObjectURL(url));
  urls.clear();
};
