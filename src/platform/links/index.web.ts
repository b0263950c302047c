import { onDeviceEvent } from '#/platform/browser/events';
import type { Links } from './types';

/** These would run or display content under the app's origin, or are blocked by the browser. */
const REFUSED_SCHEMES = ['javascript:', 'data:', 'vbscript:', 'file:', 'blob:'];

const openPage = (url: string) => {
  const page = window.open('about:blank', '_blank');
  if (!page) {
    throw new Error('The browser refused to open a window');
  }
  page.opener = null;
  page.location.replace(url);
};

export const links: Links = {
  async open(link) {
    const { href, protocol } = new URL(link);
    if (REFUSED_SCHEMES.includes(protocol)) {
      throw new Error(`Links with ${protocol} are not opened`);
    }
    if (protocol === 'http:' || protocol === 'https:') {
      openPage(href);
      return;
    }
    window.location.assign(href);
  },
  initialUrl: async () => window.location.href,
  subscribe: listener => onDeviceEvent('link', url => listener(String(url))),
};
