import { formFile } from '#/core/api/formFile';
import { toFormData } from '#/core/api/forms';
import { sendRequest } from '#/core/api/http';
import { fetchPublicAddress } from '#/core/api/publicAddress';
import * as keepAwake from '#/platform/keepAwake';

type Part = ReturnType<FormData['getParts']>[number];
type DeviceFormClass = new () => FormData & { getParts: () => Part[] };

const { default: DeviceForm } = jest.requireActual<{ default: DeviceFormClass }>(
  'react-native/Libraries/Network/FormData',
);
jest
  .requireActual<{ installFormDataPatch: (form: DeviceFormClass) => void }>('expo/src/winter/FormData')
  .installFormDataPatch(DeviceForm);

const { fetch, FormData, XMLHttpRequest } = globalThis;
afterEach(() => {
  Object.assign(globalThis, { fetch, FormData, XMLHttpRequest });
  jest.useRealTimers();
});

const untilAborted = ({ signal }: RequestInit = {}) =>
  new Promise<never>((_, reject) => signal?.addEventListener('abort', () => reject(new Error('Aborted'))));

it.each([
  ['no reply', (_: unknown, init?: RequestInit) => untilAborted(init)],
  [
    'a reply without an end',
    async (_: unknown, init?: RequestInit) =>
      Object.assign(new Response(''), { text: () => untilAborted(init) }),
  ],
])('times out a request that gets %s after a minute', async (_, answer) => {
  jest.useFakeTimers();
  globalThis.fetch = answer;
  const ended = jest.fn();
  const request = sendRequest('https://api.example.com/', { method: 'GET' }).catch(ended);
  await jest.advanceTimersByTimeAsync(59_000);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1_000);
  await request;
  expect(ended).toHaveBeenCalled();
});

it('goes on without an IP address when the echo service gives no reply for ten seconds', async () => {
  jest.useFakeTimers();
  globalThis.fetch = (_, init) => untilAborted(init);
  const onDone = jest.fn();
  void fetchPublicAddress().then(onDone);
  await jest.advanceTimersByTimeAsync(9_999);
  expect(onDone).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(onDone).toHaveBeenCalledWith(null);
});

/** Answers at once. */
class DeviceRequest {
  upload = { onprogress: () => {} };
  status = 200;
  responseText = '{}';
  onload = () => {};
  onerror = () => {};
  ontimeout = () => {};
  onabort = () => {};
  open = (..._target: string[]) => {};
  setRequestHeader = (..._header: string[]) => {};
  getAllResponseHeaders = () => 'date: today\r\nreason: Closed: full\r\n';
  abort = () => this.onabort();
  send = (_body: InstanceType<DeviceFormClass>): unknown => this.onload();
}

it('reads a response while Android pauses timers in the background', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const { fetch: deviceFetch } = jest.requireActual<{ fetch: typeof fetch }>('whatwg-fetch');
  Object.assign(globalThis, { fetch: deviceFetch, XMLHttpRequest: DeviceRequest });
  const onReply = jest.fn();
  void sendRequest('https://api.example.com/', { method: 'GET' }).then(onReply);
  await new Promise(setImmediate);
  expect(onReply).toHaveBeenCalledWith({ status: 200, text: '{}', reason: 'Closed: full', date: 'today' });
});

it.each(['onerror', 'ontimeout', 'silence'] as const)('fails an upload that ends with "%s"', async event => {
  jest.useFakeTimers();
  class Upload extends DeviceRequest {
    silence = () => jest.advanceTimersByTime(300_000);
    override send = () => this[event]();
  }
  Object.assign(globalThis, { FormData: DeviceForm, XMLHttpRequest: Upload });
  const file = await formFile({ uri: 'file:///video.mp4', name: 'video.mp4', type: 'video/mp4' });
  const request = { method: 'POST', body: toFormData({ file }) };
  await expect(sendRequest('https://api.example.com/', request)).rejects.toThrow('Network request failed');
});

it('streams a local file for as long as it makes progress, with the screen on', async () => {
  jest.useFakeTimers();
  const keepScreenOn = jest.spyOn(keepAwake, 'keepAwake');
  const send = jest.fn();
  const headers: string[][] = [];
  class Upload extends DeviceRequest {
    override open = (...target: string[]) => headers.push(target);
    override setRequestHeader = (...header: string[]) => headers.push(header);
    override send = (form: InstanceType<DeviceFormClass>) => {
      send(form.getParts());
      for (const time of [200_000, 400_000]) setTimeout(() => this.upload.onprogress(), time);
      setTimeout(() => this.onload(), 600_000);
    };
  }
  Object.assign(globalThis, { FormData: DeviceForm, XMLHttpRequest: Upload });

  const name = 'Réponse 100% "été"/1.mp4';
  const file = await formFile({ uri: 'file:///video.mp4', name, type: 'video/mp4' });
  const request = {
    method: 'POST',
    headers: { Accept: 'application/json' },
    body: toFormData({ file, bucket: 'x' }),
  };
  const reply = sendRequest('https://api.example.com/', request);
  await jest.advanceTimersByTimeAsync(600_000);
  expect(await reply).toMatchObject({ status: 200, text: '{}' });
  expect(keepScreenOn).toHaveBeenCalledTimes(1);
  expect(headers).toEqual([
    ['POST', 'https://api.example.com/'],
    ['Accept', 'application/json'],
  ]);
  expect(send).toHaveBeenCalledWith([
    {
      fieldName: 'file',
      uri: 'file:///video.mp4',
      name,
      type: 'video/mp4',
      headers: {
        'content-disposition': 'form-data; name="file"; filename="Réponse 100% %22été%22_1.mp4"',
        'content-type': 'video/mp4',
      },
    },
    expect.objectContaining({ fieldName: 'bucket', string: 'x' }),
  ]);
});
