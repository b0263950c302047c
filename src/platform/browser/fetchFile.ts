const SILENCE_LIMIT = 60_000;

/** Fetches a whole file, and rejects once the server has sent nothing for a minute. */
export async function fetchFile(url: string, headers?: Record<string, string>) {
  const controller = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const restartTimer = () => {
    clearTimeout(timer);
    timer = setTimeout(() => controller.abort(), SILENCE_LIMIT);
  };

  try {
    restartTimer();
    const response = await fetch(url, { headers, signal: controller.signal });
    const reader = response.body?.getReader();
    const chunks: BlobPart[] = [];
    while (reader) {
      restartTimer();
      const { done, value } = await reader.read();
      if (done) break;
      chunks.push(value);
    }
    return { response, content: new Blob(chunks, { type: response.headers.get('content-type') ?? '' }) };
  } finally {
    clearTimeout(timer);
  }
}
