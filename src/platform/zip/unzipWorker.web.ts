import library from 'fflate/browser?raw';

/** Takes an archive as a blob and responds with `[name, blob]` pairs. */
export const workerScript = `
  const exports = {};
  ${library}
  onmessage = ({ data }) => {
    const entries = exports.unzipSync(new Uint8Array(new FileReaderSync().readAsArrayBuffer(data)));
    postMessage(Object.entries(entries).map(([name, bytes]) => [name, new Blob([bytes])]));
  };
`;
