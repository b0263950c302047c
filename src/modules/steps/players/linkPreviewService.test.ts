import * as http from '#/core/api/http';
import { envSettings } from '#/core/config/envSettings';

import { linkPreviewService } from './linkPreviewService';

const PDF = { type: 'application/pdf', href: '//files.example.com/a.pdf' };

const preview = (response: object) => {
  jest
    .spyOn(http, 'sendRequest')
    .mockResolvedValue({ status: 200, text: JSON.stringify(response), reason: null, date: null });
  return linkPreviewService.getEmbedUrlData('https://example.com/a?b=1&c=é');
};

it.each([
  [{ links: { file: [{}, PDF], reader: [{ href: 'x' }] } }, 'pdf', 'https://files.example.com/a.pdf'],
  [{ links: { file: [PDF], app: [{ href: 'app.example.com' }] } }, 'url', 'https://app.example.com'],
  [
    { links: { player: [{ href: 'http://p' }], reader: [{ href: 'http://r' }] }, html: '<p>' },
    'url',
    'http://r',
  ],
  [{ url: 'https://presentations.example.net/1', html: '<p>' }, 'url', 'https://presentations.example.net/1'],
])('maps %j', async (response, dataType, dataValue) => {
  expect(await preview(response)).toEqual({ dataType, dataValue });
});

it("wraps embed code in a page that loads the service's files over HTTPS", async () => {
  const html = '<a DATA-IFRAMELY-URL="//Previews.example.net/f"></a><img src="//other.example.net/i">';
  const { dataType, dataValue } = await preview({ url: 'https://example.com', html });
  expect(dataType).toBe('html');
  expect(dataValue).toContain('"https://previews.example.net/f"></a><img src="//other.example.net/i">');
  expect(dataValue).toContain('src="https://previews.example.net/embed.js"');
  expect(jest.mocked(http.sendRequest).mock.lastCall?.[0]).toMatch(
    /&omit_script=1&iframe=1&url=https%3A%2F%2Fexample.com%2Fa%3Fb%3D1%26c%3D%C3%A9$/,
  );
});

it('fails without a usable response, and without its key', async () => {
  await expect(preview({ links: { file: [PDF] } })).rejects.toThrow('Could not get data type');
  jest.replaceProperty(envSettings, 'IFRAMELY_API_KEY', '');
  await expect(preview({ html: '<p>' })).rejects.toThrow('is missing');
});
