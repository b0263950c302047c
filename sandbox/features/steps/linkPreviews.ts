/*
 * Imitates a link preview service. The API endpoint checks its key and the exact query, then
 * describes how a URL can be shown: as a file, as a player or as an HTML placeholder. For a
 * placeholder, the app loads embed.js, which swaps it for an iframe on /previews/frame, and that
 * route redirects to the page itself.
 */
import { anyone } from '../../http/access';
import { oneOf, text } from '../../http/fields';
import { escapeHtml } from '../../http/page';
import { malformed } from '../../http/refusal';
import { redirect, Reply } from '../../http/reply';
import { type Call, route } from '../../http/router';

/**
 * Serves as the access check of the API route. It adds nothing to the call, hence the empty
 * object.
 */
const apiKey = ({ query, headers, settings }: Call) => {
  if (headers.authorization ?? headers['x-subdomain']) throw malformed('The service takes only its own key');
  if (query.api_key !== settings.linkPreviewKey) throw malformed('The API key is missing or wrong', 403);
  return {};
};

/** Replaces each placeholder of the embed code with its iframe. */
const EMBED_SCRIPT = `document.querySelectorAll('[data-iframely-url]').forEach(placeholder => {
  const frame = document.createElement('iframe');
  frame.src = placeholder.dataset.iframelyUrl;
  frame.title = 'Embedded page';
  frame.style = 'display: block; width: 100%; height: 100vh; border: 0';
  placeholder.replaceWith(frame);
});`;

/**
 * The order of the tests decides the answer: a URL ending in .pdf is a file even if it also
 * contains /video-channel/. Only the last form needs embed.js, as it is the only one with html.
 */
const previewOf = (url: string, origin: string) => {
  if (url.endsWith('.pdf')) {
    const viewer = { type: 'text/html', href: `${origin}/previews/frame?url=${encodeURIComponent(url)}` };
    return { url, links: { file: [viewer, { type: 'application/pdf', href: url }] } };
  }
  if (url.includes('/video-channel/')) return { url, links: { player: [{ type: 'text/html', href: url }] } };
  // Cuts "http:" from the origin, which leaves an address that starts with // and takes the scheme
  // of the page around it. An https origin stays as it is.
  const frameUrl = `${origin.replace(/^http:/, '')}/previews/frame?url=${encodeURIComponent(url)}`;
  return { url, links: {}, html: `<a href="${escapeHtml(url)}" data-iframely-url="${frameUrl}"></a>` };
};

export const linkPreviewEndpoints = [
  route('GET', '/previews/api/iframely', apiKey, ({ query, origin }) => {
    oneOf(query, 'omit_script', ['1']);
    oneOf(query, 'iframe', ['1']);
    // Compares names and order of the parameters. If url is not encoded, its own query leaks into
    // this one: a url ending in ?range=boots&units=mm would add the key "units" and be refused
    // here.
    if (Object.keys(query).join() !== 'api_key,omit_script,iframe,url')
      throw malformed('"url" is not encoded');
    const url = text(query, 'url');
    if (!URL.canParse(url)) throw malformed(`"${url}" is not a URL`);
    return previewOf(url, origin);
  }),
  route('GET', '/previews/embed.js', anyone, () => new Reply(EMBED_SCRIPT, 'text/javascript')),
  route('GET', '/previews/frame', anyone, ({ query, origin }) => {
    const url = text(query, 'url');
    // The slash is part of the test, because an origin ending in port 80 is also the beginning of
    // one ending in port 8080.
    if (!url.startsWith(`${origin}/`)) throw malformed('The sandbox only frames its own pages');
    return redirect(url);
  }),
];
