import { onDeviceEvent } from '#/platform/browser/events';
import type { Links } from './types';

/** These would run or display content under the app's origin, or are blocked by the browser. */
const REFUSED_SCHEMES = ['javascript:', 'data:', 'vbscript:', 'file:', 'blob:'];

const openBlankPage = () => window.open('about:blank', '_blank');

const open = async (link: string, getPage: () => Window | null) => {
  const { href, protocol } = new URL(link);
  if (REFUSED_SCHEMES.includes(protocol)) {
    throw new Error(`Links with ${protocol} are not opened`);
  }
  if (protocol !== 'http:' && protocol !== 'https:') {
    window.location.assign(href);
    return;
  }
  const page = getPage();
  if (!page) {
    throw new Error('The browser refused to open a window');
  }
  page.opener = null;
  page.location.replace(href);
};

export const links: Links = {
  open: link => open(link, openBlankPage),
  reserveWindow() {
    let unusedPage = openBlankPage();
    const takePage = () => {
      const page = unusedPage;
      unusedPage = null;
      return page;
    };
    return { open: link => open(link, takePage), release: () => takePage()?.close() };
  },
  mapSearchUrl: address => `https://www.openstreetmap.org/search?query=${encodeURIComponent(address)}`,
  initialUrl: async () => window.location.href,
  subscribe: listener => onDeviceEvent('link', url => listener(String(url))),
};
