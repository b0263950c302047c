/*
 * Tests the profile module at two levels: helpers called with plain values, and whole screens
 * rendered against a sandbox server. The screen tests act through buttons and labelled fields,
 * then check what is displayed, which toasts and actions were sent, and what the server received.
 * Lost replies, delays and expired tokens are set up through sandbox.control just before the step
 * they should affect. Waiting for a text or a flag is how a test knows that a saga has got that
 * far, so those waits cannot be dropped.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { CustomFieldFormItem } from '#/core/profile/customFields';
import { updatePassword, updateUser } from '#/core/profile/profileActions';
import { storeConnectionState } from '#/core/store/connection';
import { storeFlag } from '#/core/store/flags';
import { storeRestored } from '#/core/store/persistence';

import { links } from '#/platform/links';

import { Reply } from '../../../sandbox/http/reply';
import { finishTraining } from '../../../tests/unit/finishTraining';
import { renderNavigator, renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { getAccomplishments } from './accomplishments';
import { checkProfile, toCustomValues, toDetails } from './forms/profileForm';
import { isPdfUrl } from './screens/PolicyScreen';

const sandbox = startTestSandbox();

const EMAIL = 'maya.lindqvist@tindral.example';

/**
 * This helper and the next wait for their control to appear, so they can directly follow a step
 * that opens a dialog.
 */
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);

/**
 * The base for the rows below: three finished trainings and nothing else, so each row shows only
 * what it changes.
 */
const NOTHING = {
  nbCompletedTrainings: 3,
  nbCompletedTrainingsPath: 0,
  nbOnGoingTrainings: 0,
  nbNotStartedTrainings: 0,
};

// With statistics but no finished training there are no tiles, even with 2 finished paths.
// Trainings under way win over those not started: 2 ongoing and 5 unstarted show the 2. The
// unstarted ones appear only when nothing is ongoing, and missing statistics still give two tiles
// with zero.
it.each([
  [{ ...NOTHING, nbCompletedTrainings: 0, nbCompletedTrainingsPath: 2 }, 1, ''],
  [
    { ...NOTHING, nbCompletedTrainingsPath: 4 },
    1,
    '3 trainings_finished,1 objective_finished,4 trainings_path_finished',
  ],
  [
    { ...NOTHING, nbOnGoingTrainings: 2, nbNotStartedTrainings: 5 },
    0,
    '3 trainings_finished,2 trainings_ongoing',
  ],
  [{ ...NOTHING, nbNotStartedTrainings: 5 }, 0, '3 trainings_finished,5 trainings_unstarted'],
  [NOTHING, 0, '3 trainings_finished,0 trainings_ongoing'],
  [null, 0, '0 trainings_finished,0 trainings_path_finished'],
])('picks the accomplishments for %j and %i finished objectives', (statistics, nbFinished, expected) => {
  const tiles = getAccomplishments(
    statistics,
    { nbFinished, nbNotStarted: 0, nbOngoing: 0, nbTotal: 9 },
    true,
  );
  // Each tile becomes text such as "3 trainings_finished", so a single comparison covers the
  // counts, the labels and their order.
  expect(tiles.map(({ count, labelKey }) => `${count} ${labelKey}`).join()).toBe(expected);
});

// The file extension decides, in upper or lower case and with a query behind it. A query that
// merely mentions pdf does not count, nor does an empty URL.
it.each([
  ['https://example.com/Policy.PDF?v=2', true],
  ['https://example.com/policy?format=pdf', false],
  ['', false],
])('tells whether the policy at "%s" is a PDF', (url, expected) => {
  expect(isPdfUrl(url)).toBe(expected);
});

describe('the edit dialog', () => {
  it('leaves out a choice that is no longer offered, and blocks if it is required', () => {
    // "Overseas" is selected but is not among the options, which hold just the placeholder and
    // "North".
    const region: CustomFieldFormItem = {
      value: '12',
      type: 'dropdown',
      label: 'Region',
      isRequired: true,
      valueSelected: 'Overseas',
      options: [
        { value: '', label: 'Region' },
        { value: '120', label: 'North' },
      ],
    };
    const store: CustomFieldFormItem = { ...region, value: '9', type: 'text_dropdown', isRequired: false };
    const details = toDetails({ email: 'maya@tindral', firstname: 'Maya', lastname: '   ' });

    // Both fields have the outdated choice, so neither is sent, whether required or not.
    expect(toCustomValues([region, store])).toEqual({});
    // For a text_dropdown the value is the label "North", not the option's value "120".
    expect(toCustomValues([{ ...store, valueSelected: 'North' }])).toEqual({ 9: 'North' });
    // The required region, the incomplete email address and the blank last name are reported;
    // field 9 is optional and is not. "12" comes first because JavaScript lists integer-like keys
    // before the others.
    expect(Object.keys(checkProfile(details, {}, [region, store]))).toEqual(['12', 'email', 'lastname']);
  });

  it('does not require a field that it cannot show, but sends its value back', () => {
    const hours: CustomFieldFormItem = {
      value: '31',
      type: 'number',
      label: 'Hours',
      isRequired: true,
      valueSelected: '38',
    };
    // No custom values are passed, so field 31 would be reported if it were checked. The missing
    // email address gives no error here either.
    expect(checkProfile(toDetails({ firstname: 'Maya', lastname: 'Lindqvist' }), {}, [hours])).toEqual({});
    expect(toCustomValues([hours])).toEqual({ 31: '38' });
  });

  it('keeps the edits offline, then sends them once, with the stored fields but not the date', async () => {
    // Emptied on the server so that the test can check that an empty number is sent as an empty
    // string and not dropped.
    sandbox.control.learner('learner').phonenumber = '';
    const { store, sent, toasts } = await renderScreen('Settings');
    await press('Edit my profile');
    // Nothing has been edited yet, so there is nothing to apply.
    expect(await screen.findByRole('button', { name: 'Apply' })).toBeDisabled();
    await type('First name', 'Maja');
    // The trailing space should be gone by the time the request is sent, as the comparison with
    // EMAIL below shows.
    await type('Email address', `${EMAIL} `);

    store.dispatch(storeConnectionState(false));
    await press('Apply');
    // Offline, the press gives a message about the connection and dispatches no updateUser, while
    // the dialog keeps the edits for the next try.
    expect(toasts).toEqual([expect.stringMatching(/connection/i)]);
    expect(sent(updateUser)).toEqual([]);

    store.dispatch(storeConnectionState(true));
    // The button is looked up once so that the two presses follow each other without a wait, as in
    // a quick double tap. Only one update may result.
    const apply = await screen.findByRole('button', { name: 'Apply' });
    fireEvent.press(apply);
    fireEvent.press(apply);
    await screen.findByText('Maja Lindqvist');
    expect(sent(updateUser)).toHaveLength(1);
    // The default keeps the destructuring from throwing when no request has arrived; the body is
    // then undefined and the next check fails clearly.
    const [{ body } = {}] = sandbox.control.requests('/users/current');
    expect(body).toMatchObject({
      email: EMAIL,
      firstname: 'Maja',
      phonenumber: '',
      'customfield-12': '120',
      'customfield-15': 'T-20417',
    });
    // The date field is the one custom field that must stay out of the request, though the others
    // go along unedited.
    expect(body).not.toHaveProperty('customfielddate-7');
  });

  it('gives back edits that could not be saved, even after a restart, but none that were dismissed', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    const { store, open, toasts } = await renderScreen('Settings');
    await press('Edit my profile');
    await type('Email address', 'amina@tindral.example');
    // The save is answered with status 409, so updateUserSaga shows its toast and leaves the
    // stored user alone.
    sandbox.control.disturb({ path: '/users/current', reply: new Reply('{}', 'application/json', 409) });
    await press('Apply');
    await waitFor(() => expect(toasts).toHaveLength(1));

    act(() => NavigationService.goBack());
    // The round trip through JSON stands for a restart: only what can be serialised survives, and
    // storeRestored puts it back.
    const { profile } = JSON.parse(JSON.stringify(store.getState()));
    store.dispatch(storeRestored({ profile }));
    await open('Settings');
    await press('Edit my profile');
    expect(await screen.findByLabelText('Email address')).toHaveDisplayValue('amina@tindral.example');
    // The restored edit still differs from the stored user, so it can be applied at once.
    expect(await screen.findByRole('button', { name: 'Apply' })).toBeEnabled();

    // Closing the dialog discards the edit, unlike leaving the screen after a failed save, so the
    // next opening shows the stored address again.
    await press('Close');
    await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
    await press('Edit my profile');
    expect(await screen.findByLabelText('Email address')).toHaveDisplayValue(EMAIL);
  });

  it('does not undo what was changed elsewhere since', async () => {
    await renderScreen('Settings');
    // The first profile must have arrived before the server's copy is changed, or the screen would
    // start with the new values and prove nothing.
    await screen.findByText(EMAIL);
    const learner = sandbox.control.learner('learner');
    // Changed directly on the server, as if from another device, so the app still holds the old
    // address and region.
    learner.email = 'maya.new@tindral.example';
    learner.customFields[12] = 'West';
    await press('Edit my profile');
    await type('First name', 'Maja');
    // Opening the dialog fetches the profile again. The untouched address must follow the server,
    // although the first name is already being edited.
    await waitFor(() =>
      expect(screen.getByLabelText('Email address')).toHaveDisplayValue('maya.new@tindral.example'),
    );
    await press('Apply');
    await screen.findByText('Maja Lindqvist');
    // Saving the first name must not send the old address or region back over the newer ones.
    expect(learner).toMatchObject({ email: 'maya.new@tindral.example', customFields: { 12: 'West' } });
  });
});

it('validates a new password, and keeps what was typed when the old one is wrong', async () => {
  const { sent, toasts } = await renderScreen('Settings');
  fireEvent.press(await screen.findByRole('tab', { name: 'Settings' }));
  await press('Change');
  await press('Apply');
  // Applying an empty form marks all three fields.
  await waitFor(() => expect(screen.getAllByText('Please fill this field')).toHaveLength(3));

  await type('Current password *', 'Not-mine-1');
  await type('New password *', 'Summit_4807');
  // The mismatch is pointed out while the confirmation is still empty, before Apply is pressed.
  await screen.findByText(/match/i);
  await press('Apply');
  await screen.findByText('Please fill this field');
  // The missing confirmation alone is enough to hold the action back.
  expect(sent(updatePassword)).toEqual([]);

  await type('Confirm new password *', 'Summit_4807');
  await waitFor(() => expect(screen.queryByText(/match/i)).toBeNull());
  await press('Apply');
  // The form is now valid, so the request goes out and the server refuses the current password.
  // The refusal shows a toast and marks that field.
  await waitFor(() => expect(toasts).toEqual([expect.stringMatching(/password/i)]));
  await waitFor(() => expect(screen.getByLabelText('Current password *')).toHaveProp('aria-invalid', true));
  // The dialog is still open with the new password in it, so the learner has to correct only the
  // current one.
  expect(screen.getByLabelText('New password *')).toHaveDisplayValue('Summit_4807');
});

it('takes both new passwords from a password manager, which fills them at once', async () => {
  await renderScreen('Settings');
  fireEvent.press(await screen.findByRole('tab', { name: 'Settings' }));
  await press('Change');
  const fields = ['New password *', 'Confirm new password *'].map(label => screen.getByLabelText(label));
  // Both changes happen in one act call, with no render in between. A handler that built on the
  // values of the last render would lose the first field.
  act(() => fields.forEach(field => fireEvent.changeText(field, 'Summit_4807')));
  for (const field of fields) expect(field).toHaveDisplayValue('Summit_4807');
  expect(screen.queryByText(/match/i)).toBeNull();
});

// The profile is left for two different routes, since coming back from either should refresh it.
it.each(['Notifications', 'CatalogStack'] as const)(
  'shows a new certificate on return from %s, without a loader, even if the first load had failed',
  async route => {
    const { open, run, sent, store } = renderNavigator(await startSignedIn());
    await open('Profile');
    await screen.findByRole('link', { name: /Fire safety/ });
    // Sets the error by hand to stand for a failed first load, although the profile is already
    // stored.
    act(() => void store.dispatch(storeFlag('PROFILE_ERROR', true)));
    await screen.findByRole('button', { name: 'Retry' });
    await run(finishTraining).result;
    await open(route);
    // Counts the loading actions so far, so the last check can tell whether the return added one.
    // A silent refresh adds none.
    const loads = sent({ type: 'PROFILE_LOADING' }).length;
    await open('Profile');
    // The certificate comes from the training finished above, so seeing it proves that the profile
    // was fetched again.
    await screen.findByRole('link', { name: /Ready for the trail/ });
    expect(sent({ type: 'PROFILE_LOADING' })).toHaveLength(loads);
  },
);

it('opens a new certificate after a long pause, once however often it is tapped', async () => {
  const openLink = jest.spyOn(links, 'open').mockResolvedValue();
  const { open, run } = renderNavigator(await startSignedIn());
  await run(finishTraining).result;
  await open('Profile');
  const badge = await screen.findByRole('link', { name: /Ready for the trail/ });
  // Expires the tokens after the badge is displayed, so the URL it was rendered with holds one
  // that no longer works.
  sandbox.control.expireTokens();
  fireEvent.press(badge);
  // The second tap comes while the first is still refreshing, and takeLeading ignores it.
  fireEvent.press(badge);
  await waitFor(() => expect(openLink).toHaveBeenCalledTimes(1));
  // Fetching the opened URL checks its token as well: the learner's name appears on the page only
  // if the address was renewed before it was opened.
  const page = await fetch(String(openLink.mock.calls[0]?.[0]));
  expect(await page.text()).toContain('Awarded to Maya Lindqvist');
});

it('does not open a certificate once the learner has left the profile', async () => {
  // Clears calls counted by an earlier test, in case the spy is still in place; the final check
  // expects none.
  const openLink = jest.spyOn(links, 'open').mockClear().mockResolvedValue();
  const { open, store } = renderNavigator(await startSignedIn());
  await open('Profile');
  const badge = await screen.findByRole('link', { name: /Fire safety/ });
  // Holds the reply back so that the learner is sure to leave the profile while the refresh is
  // still waiting.
  const release = sandbox.control.hold({ path: '/mobiles/getUserProfile' });
  fireEvent.press(badge);
  await waitFor(() => expect(store.getState().flags.CERTIFICATE_LOADING).toBe(true));
  await open('Notifications');
  release();
  // The flag falls when the saga has ended. Checking for an opened link any sooner would pass even
  // if one were about to open.
  await waitFor(() => expect(store.getState().flags.CERTIFICATE_LOADING).toBe(false));
  expect(openLink).not.toHaveBeenCalled();
});

it('keeps the settings within reach when the profile cannot be fetched', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { open } = renderNavigator(await startSignedIn());
  // Repeated requests are dropped as well, not just the first, so the load ends in the error state
  // with its Retry button.
  sandbox.control.disturb({ path: '/mobiles/getUserProfile', drop: true, times: 9 });
  await open('Profile');
  await screen.findByRole('button', { name: 'Retry' });
  await press('Settings');
  // The name is displayed on the settings screen although no profile request got through.
  await screen.findByText('Maya Lindqvist');
});
