import { DAY, HOUR, serverDate } from '../../dates';
import { signedIn } from '../../http/access';
import { route } from '../../http/router';
import { enrolmentsOf } from '../learning/enrolments';

/** Newest first: the age and the HTML, with the inline colours that the web editor leaves in. */
const NOTIFICATIONS: [number, string][] = [
  [2 * HOUR, 'Your signature is still missing for the classroom session of <b>First aid in the store</b>.'],
  [DAY, 'You are registered for the <b>Boot fitting workshop</b>. Bring your own hiking socks.'],
  [
    3 * DAY,
    '<span style="color:#ffffff">The winter range is in the stores.</span> <a href="{{origin}}/front/news/winter-range">Read the briefing</a>',
  ],
  [6 * DAY, 'Jonas Brandt corrected your exam in <b>At the till</b>. Your score is 85%.'],
  [12 * DAY, 'Well done! You have earned the certificate <b>Fire safety</b>.'],
  [20 * DAY, 'You have been registered for the training <b>Ready for the trail</b>.'],
];

export const notificationsEndpoints = [
  route('GET', '/notifications/getCurrentUserNotifications', signedIn, ({ state, learner }) =>
    enrolmentsOf(state, learner).length === 0
      ? []
      : NOTIFICATIONS.map(([age, notificationData], index) => ({
          notificationId: String(9100 - index),
          notificationCreated: serverDate(Date.now() - age),
          notificationData,
        })),
  ),
];
