/** Sends through `fetch`, which tests replace. */
class FetchingRequest {
  upload = {};
  status = 0;
  responseText = '';
  onload = () => {};
  onerror = () => {};
  onabort = () => {};

  private method = '';
  private url = '';
  private readonly headers: Record<string, string> = {};
  private responseHeaders = new Headers();
  private readonly controller = new AbortController();

  open(method: string, url: string) {
    Object.assign(this, { method, url });
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name.toLowerCase()] = value;
  }

  getAllResponseHeaders() {
    return [...this.responseHeaders].map(([name, value]) => `${name}: ${value}\r\n`).join('');
  }

  abort() {
    this.controller.abort();
  }

  async send(body: FormData | string | null) {
    const { method, url, headers, controller } = this;
    try {
      if (typeof body === 'string' && !headers['content-type'])
        throw new Error('Android rejects this request');
      const response = await fetch(url, { method, headers, body, signal: controller.signal });
      this.responseText = await response.text();
      this.status = response.status;
      this.responseHeaders = response.headers;
    } catch {
      return controller.signal.aborted ? this.onabort() : this.onerror();
    }
    this.onload();
  }
}

Object.assign(globalThis, { XMLHttpRequest: FetchingRequest });
