import { LinkService } from './LinkService';
import { ToastService } from './ToastService';

it.each([
  'javascript:alert(1)',
  ' JavaScript:alert(1)',
  'data:text/html,x',
  'vbscript:x',
  'file:///etc/hosts',
])('refuses to open %s', async link => {
  const open = jest.spyOn(window, 'open').mockReturnValue(null);
  const show = jest.fn();
  ToastService.setToastReference({ show });
  LinkService.openUrl(link);
  await new Promise(resolve => setTimeout(resolve));
  expect(open).not.toHaveBeenCalled();
  expect(show).toHaveBeenCalledWith({ text: 'Could not open this link', type: 'error' }, expect.any(Number));
});
