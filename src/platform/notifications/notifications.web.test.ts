import type { Notifications } from './types';

it('keeps a granted permission, which Safari denies when it is asked again without a click', async () => {
  const requestPermission = async () => 'denied';
  Object.assign(window, { Notification: { permission: 'granted', requestPermission } });
  const { notifications } = jest.requireActual<{ notifications: Notifications }>('.');
  expect(await notifications.requestPermission()).toBe(true);
  Object.assign(Notification, { permission: 'default' });
  expect(await notifications.requestPermission()).toBe(false);
});
