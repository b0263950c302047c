import { links } from './index';

it.each([
  'javascript:alert(1)',
  'JavaScript:alert(1)',
  ' data:text/html,hi',
  'vbscript:x',
  'file:///etc',
  'x',
])('rejects %s', async link => {
  const open = jest.spyOn(window, 'open');
  await expect(links.open(link)).rejects.toThrow();
  expect(open).not.toHaveBeenCalled();
});

it('opens a page without an opener, and rejects when the popup is blocked', async () => {
  const page = { opener: window, location: { replace: jest.fn() } };
  const open = jest.spyOn(window, 'open').mockReturnValueOnce(page as never);
  await links.open('https://example.com/a?b=c');
  expect(page.opener).toBeNull();
  expect(page.location.replace).toHaveBeenCalledWith('https://example.com/a?b=c');
  open.mockReturnValueOnce(null);
  await expect(links.open('https://example.com')).rejects.toThrow('refused');
});
