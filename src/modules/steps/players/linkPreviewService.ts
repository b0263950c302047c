import { sendRequest } from '#/core/api/http';
import { envSettings } from '#/core/config/envSettings';
import { requireSetting, settings } from '#/core/config/settings';
import { LinkService } from '#/core/services/LinkService';

export const DATA_TYPE_PDF = 'pdf';
const DATA_TYPE_URL = 'url';
export const DATA_TYPE_HTML = 'html';

type LinkPreview = {
  dataType: typeof DATA_TYPE_PDF | typeof DATA_TYPE_URL | typeof DATA_TYPE_HTML;
  dataValue: string;
};

const PAGE_LINKS = ['reader', 'player', 'survey', 'app'] as const;

type PreviewResponse = {
  links?: Partial<Record<'file' | (typeof PAGE_LINKS)[number], { type?: string; href?: string }[]>>;
  url?: string;
  html?: string;
};

const toAbsolute = (url: string) => {
  if (url.startsWith('//')) return `https:${url}`;
  return LinkService.isWebUrl(url) ? url : `https://${url}`;
};

/** A page built from text has no scheme for the service's protocol-relative URLs to inherit. */
function toPage(html: string) {
  const serviceUrl = settings.linkPreviewUrl;
  const host = serviceUrl.replace(/^\w+:\/\//, '').replace(/[^\w]/g, '\\$&');
  const body = html.replace(
    new RegExp(`((?:src|data-iframely-url)=["']?)//${host}`, 'gi'),
    (_, attribute: string) => attribute + serviceUrl,
  );
  return `<!doctype html>
<html>
<head>
<meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=no">
<style>body, html { margin: 0; padding: 0; overflow-x: hidden; }</style>
</head>
<body>${body}<script async src="${serviceUrl}/embed.js"></script></body>
</html>`;
}

function formatPreview({ links, url, html }: PreviewResponse): LinkPreview {
  const file = links?.file?.[1];
  if (file?.type === 'application/pdf' && file.href) {
    return { dataType: DATA_TYPE_PDF, dataValue: toAbsolute(file.href) };
  }
  const { presentationHost } = settings;
  const isPresentation = presentationHost !== '' && url?.includes(presentationHost);
  const page =
    PAGE_LINKS.map(name => links?.[name]?.[0]?.href).find(Boolean) ?? (isPresentation ? url : undefined);
  if (page) return { dataType: DATA_TYPE_URL, dataValue: toAbsolute(page) };
  if (html) return { dataType: DATA_TYPE_HTML, dataValue: toPage(html) };
  throw new Error('Could not get data type');
}

export const linkPreviewService = {
  /** Asks the link-preview service how to show a URL. */
  async getEmbedUrlData(url: string): Promise<LinkPreview> {
    const serviceUrl = requireSetting(settings, 'linkPreviewUrl');
    const key = requireSetting(envSettings, 'IFRAMELY_API_KEY');
    const query = `api_key=${key}&omit_script=1&iframe=1&url=${encodeURIComponent(url)}`;
    const { text } = await sendRequest(`${serviceUrl}/api/iframely?${query}`, { method: 'GET' });
    return formatPreview(JSON.parse(text));
  },
};
