import { sendRequest } from '#/core/api/http';
import { settings } from '#/core/config/settings';

const isIPv4 = (text: string) =>
  /^\d{1,3}(\.\d{1,3}){3}$/.test(text) && text.split('.').every(part => Number(part) <= 255);

const isIPv6 = (text: string) => {
  const tail = text.slice(text.lastIndexOf(':') + 1);
  const halves = (isIPv4(tail) ? text.replace(tail, '0:0') : text).split('::');
  const groups = halves.flatMap(half => (half === '' ? [] : half.split(':')));
  const isComplete = halves.length === 1 ? groups.length === 8 : halves.length === 2 && groups.length < 8;
  return isComplete && groups.every(group => /^[\da-f]{1,4}$/i.test(group));
};

/**
 * Some firewalls drop this request, and every token renewal waits for it. Not shorter: a company that allows only
 * certain IP addresses refuses a renewal without one.
 */
const TIME_LIMIT = 10_000;

/** The device's public IP address. Null if the echo service fails, or a captive portal answers in its place. */
export const fetchPublicAddress = async () => {
  try {
    const { status, text } = await sendRequest(settings.addressEchoUrl, {
      method: 'GET',
      timeLimit: TIME_LIMIT,
    });
    const address = text.trim();
    return status === 200 && (isIPv4(address) || isIPv6(address)) ? address : null;
  } catch {
    return null;
  }
};
