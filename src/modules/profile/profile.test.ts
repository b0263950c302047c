import type { Action } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { ApiClient } from '#/core/api/ApiClient';
import { fetchCompanyInfos } from '#/core/company/companyInfosSagas';
import { downloadFiles, storeFile } from '#/core/media/mediaActions';
import { UPLOAD_TYPE } from '#/core/profile/constants';
import * as profileActions from '#/core/profile/profileActions';
import { EventBus } from '#/core/services/EventBus';
import { mediaPicker } from '#/core/services/MediaPicker';
import { ToastService } from '#/core/services/ToastService';
import { logOut, storeSubdomain, storeTokens } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { storeConnectionState } from '#/core/store/connection';
import { pendingEvaluationsSelector } from '#/modules/evaluations';
import { files } from '#/platform/files';

import { Reply } from '../../../sandbox/http/reply';
import { startStore } from '../../../tests/unit/runningStore';
import { PASSWORD, signIn, startTestSandbox } from '../../../tests/unit/sandbox';
import { fetchProfile, profileSagas } from '.';

const platform = startTestSandbox();

/** The store of a signed-in learner, with the sagas of the profile. */
const startSignedIn = async () => {
  AuthSession.subdomain = 'tindral';
  const tokens = await signIn();
  const { store, sent, run } = startStore(profileSagas);
  store.dispatch(storeTokens(tokens));
  store.dispatch(storeSubdomain('tindral'));

  const isSet = (flag: string) => store.getState().flags[flag];
  /** Dispatches the action and waits until its saga clears the flag. */
  const perform = async (action: Action, flag: string) => {
    store.dispatch(action);
    expect(isSet(flag)).toBe(true);
    await waitFor(() => expect(isSet(flag)).toBe(false));
  };
  return { dispatch: store.dispatch, getState: store.getState, isSet, perform, run, sent };
};

const toasts: string[] = [];
const events: string[] = [];

beforeAll(() => {
  ToastService.setToastReference({ show: ({ text }) => toasts.push(text) });
  const { INCORRECT_PASSWORD, HIDE_CHANGE_PASSWORD_DIALOG } = EventBus.EVENTS;
  EventBus.subscribe(INCORRECT_PASSWORD, () => events.push('incorrect'));
  EventBus.subscribe(HIDE_CHANGE_PASSWORD_DIALOG, () => events.push('changed'));
});

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  toasts.length = 0;
  events.length = 0;
});

const DETAILS = {
  email: 'maya+work@tindral.example',
  firstname: 'Maya & Co',
  lastname: '100% = é',
  timezone: 'Europe/Paris',
  phonenumber: '',
  description: '',
};

const jsonReply = (status: number) => new Reply('{}', 'application/json', status);

const FAILURE = 'Something went wrong, please try again later';

describe('the profile', () => {
  const PATH = '/mobiles/getUserProfile';

  it('is fetched with its images, but without them while signing in', async () => {
    const { getState, perform, run, sent } = await startSignedIn();
    await run(() => fetchProfile(false)).result;
    expect(getState().profile).toMatchObject({ id: 42, firstname: 'Maya', hidebexa: false });
    expect(sent(downloadFiles)).toHaveLength(0);

    await perform(profileActions.fetchProfile(), 'PROFILE_LOADING');
    expect(sent(downloadFiles)).toHaveLength(1);
    expect(getState().flags.PROFILE_ERROR).toBe(false);
    expect(getState().evaluations.list).toHaveLength(2);
    expect(pendingEvaluationsSelector(getState())[1]).toMatchObject({
      evaluationId: 402,
      date: '2026/09/01',
      type: 'Delayed evaluation',
    });
  });

  it('shows an error only without a stored profile, and a toast when a refresh fails', async () => {
    const { dispatch, getState, perform } = await startSignedIn();
    const fetchOffline = async () => {
      dispatch(storeConnectionState(false));
      await perform(profileActions.fetchProfile(), 'PROFILE_LOADING');
      dispatch(storeConnectionState(true));
      return getState().flags.PROFILE_ERROR;
    };
    expect(await fetchOffline()).toBe(true);
    expect(platform.control.requests(PATH)).toHaveLength(0);

    await perform(profileActions.refreshProfile(), 'PROFILE_REFRESHING');
    expect(await fetchOffline()).toBe(false);

    platform.control.disturb({ path: '/trainingevaluations', drop: true });
    await perform(profileActions.refreshProfile(), 'PROFILE_REFRESHING');
    expect([getState().flags.PROFILE_ERROR, toasts]).toEqual([false, []]);

    platform.control.disturb({ path: PATH, drop: true, times: 2 });
    await perform(profileActions.refreshProfile(), 'PROFILE_REFRESHING');
    expect([getState().flags.PROFILE_ERROR, toasts]).toEqual([false, [FAILURE]]);
    await perform(profileActions.fetchProfile(), 'PROFILE_LOADING');
    expect([getState().flags.PROFILE_ERROR, getState().profile.id]).toEqual([true, 42]);
  });
});

it('updates the user together with their custom fields, whatever the characters', async () => {
  const { getState, perform, run } = await startSignedIn();
  await run(() => fetchProfile(false)).result;
  await perform(profileActions.fetchCustomUserInfo(), 'profil/fetch-company-languages_LOADING');
  expect(getState().profile.customfields?.[12]).toMatchObject({ label: 'Region', valueSelected: 'North' });

  const form = { ...DETAILS, 12: '121', 7: new Date('2026-03-05T08:30:00Z') };
  await perform(profileActions.updateUser(form), 'profil/update-user_LOADING');
  expect(toasts).toEqual([]);
  expect(getState().profile).toMatchObject({ ...DETAILS, displayName: 'Maya & Co 100% = é' });
  expect(getState().profile.customfields?.[12]?.valueSelected).toBe('South');
  expect(platform.control.learner('learner').customFields).toMatchObject({ 7: '2026/03/05', 12: 'South' });
});

it('keeps what the learner changed during a slow refresh', async () => {
  const { dispatch, getState, isSet, perform } = await startSignedIn();
  const path = '/mobiles/getUserProfile';
  await perform(profileActions.fetchProfile(), 'PROFILE_LOADING');
  const release = platform.control.hold({ path, isProcessed: true });
  dispatch(profileActions.refreshProfile());
  await waitFor(() => expect(platform.control.requests(path)).toHaveLength(2));
  await perform(profileActions.updateUser(DETAILS), 'profil/update-user_LOADING');
  release();
  await waitFor(() => expect(isSet('PROFILE_REFRESHING')).toBe(false));
  expect(getState().profile).toMatchObject(DETAILS);
});

it('does not bring back earlier statistics with a late response', async () => {
  const { dispatch, getState, isSet, run } = await startSignedIn();
  const path = '/mobiles/getUserProfile';
  const release = platform.control.hold({ path, isProcessed: true });
  dispatch(profileActions.fetchProfile());
  await waitFor(() => expect(platform.control.requests(path)).toHaveLength(1));
  platform.control.learner('learner').statistics.nbPendingEvaluations = 1;
  await run(() => fetchProfile(false)).result;
  release();
  await waitFor(() => expect(isSet('PROFILE_LOADING')).toBe(false));
  expect(getState().profile.statistics?.pendingEvaluationsCount).toBe(1);
});

describe.each([
  ['first load', profileActions.fetchProfile(), 'PROFILE_LOADING'],
  ['pull', profileActions.refreshProfile(), 'PROFILE_REFRESHING'],
])('a silent refresh during a %s', (_case, action, flag) => {
  const path = '/mobiles/getUserProfile';
  const requests = () => platform.control.requests(path).length;

  it('ends the loader if the earlier request is lost, however often the learner returns', async () => {
    const { dispatch, getState, isSet, run } = await startSignedIn();
    const requestHeld = async (held: Action, options = {}) => {
      const release = platform.control.hold({ path, ...options });
      const count = requests();
      dispatch(held);
      await waitFor(() => expect(requests()).toBe(count + 1));
      return release;
    };
    const loseRequest = await requestHeld(action, { drop: true });
    const releaseFirst = await requestHeld(profileActions.refreshProfileSilently());
    const releaseSecond = await requestHeld(profileActions.refreshProfileSilently());
    releaseFirst();
    await waitFor(() => expect(isSet(flag)).toBe(false));
    expect(getState().profile.id).toBe(42);

    loseRequest();
    releaseSecond();
    // A round trip, in which the failure could arrive.
    await run(() => fetchProfile(false)).result;
    expect([isSet('PROFILE_ERROR'), toasts]).toEqual([false, []]);
  });

  it('neither restarts it nor reports a failure', async () => {
    const { dispatch, getState, isSet } = await startSignedIn();
    const release = platform.control.hold({ path });
    dispatch(action);
    await waitFor(() => expect(requests()).toBe(1));
    platform.control.disturb({ path, drop: true });
    dispatch(profileActions.refreshProfileSilently());
    await waitFor(() => expect(console.warn).toHaveBeenCalled());
    expect(isSet(flag)).toBe(true);

    const releaseNext = platform.control.hold({ path });
    dispatch(profileActions.refreshProfileSilently());
    await waitFor(() => expect(requests()).toBe(3));
    release();
    await waitFor(() => expect(isSet(flag)).toBe(false));
    expect([getState().profile.id, isSet('PROFILE_ERROR'), toasts]).toEqual([42, false, []]);
    releaseNext();
  });
});

it('does not drop a load that is under way when the connection is lost for a moment', async () => {
  const { dispatch, getState, isSet, run } = await startSignedIn();
  const path = '/mobiles/getUserProfile';
  const release = platform.control.hold({ path });
  dispatch(profileActions.fetchProfile());
  await waitFor(() => expect(platform.control.requests(path)).toHaveLength(1));
  dispatch(storeConnectionState(false));
  dispatch(profileActions.refreshProfileSilently());
  // A round trip, in which an offline load would end with an error.
  await run(() => api.get('/objectives/getMyLevels')).result;
  release();
  await waitFor(() => expect(isSet('PROFILE_LOADING')).toBe(false));
  expect([getState().profile.id, isSet('PROFILE_ERROR')]).toEqual([42, false]);
});

it('neither waits for an earlier request when reopened nor shows its failure', async () => {
  const { dispatch, isSet, perform, run } = await startSignedIn();
  const release = platform.control.hold({ path: '/mobiles/getUserProfile', drop: true });
  dispatch(profileActions.fetchProfile());
  await waitFor(() => expect(platform.control.requests('/mobiles/getUserProfile')).toHaveLength(1));
  await perform(profileActions.fetchProfile(), 'PROFILE_LOADING');
  release();
  // A round trip, in which the failure could arrive.
  await run(() => fetchProfile(false)).result;
  expect(isSet('PROFILE_ERROR')).toBe(false);
});

it('leaves a missing last name out of the display name', async () => {
  const { getState, perform } = await startSignedIn();
  const response = { firstname: 'Maya', lastname: null };
  const send = jest.spyOn(ApiClient, 'sendWithToken').mockResolvedValue({ response, code: 200 });
  await perform(profileActions.updateUser({ firstname: 'Maya', lastname: '' }), 'profil/update-user_LOADING');
  send.mockRestore();
  expect(getState().profile.displayName).toBe('Maya');
});

it.each(['null', '[]', '{}'])('keeps the stored user when an update is answered with %s', async body => {
  const { getState, perform, run } = await startSignedIn();
  await run(() => fetchProfile(false)).result;
  platform.control.disturb({ path: '/users/current', reply: new Reply(body, 'application/json') });
  await perform(profileActions.updateUser({ firstname: 'Maja', lastname: '' }), 'profil/update-user_LOADING');
  expect([getState().profile.displayName, toasts]).toEqual(['Maya Lindqvist', [FAILURE]]);
});

describe('a new password', () => {
  const change = async (password: string, existingpassword = PASSWORD) => {
    const { perform, run } = await startSignedIn();
    await run(() => fetchCompanyInfos()).result;
    const form = { password, confirmpassword: password, existingpassword };
    await perform(profileActions.updatePassword(form), 'profil/update-password_LOADING');
  };
  const isSent = () => platform.control.requests('/users/modifyPassword').length > 0;

  it('replaces the current one', async () => {
    await change('Tent & pegs 100%');
    expect([toasts, events]).toEqual([[], ['changed']]);
    expect(platform.control.learner('learner').password).toBe('Tent & pegs 100%');
  });

  it("is not sent when it breaks the company's policy", async () => {
    await change('Welcome-2025');
    await change('password1');
    expect(toasts).toEqual([expect.stringContaining('5'), expect.any(String)]);
    expect([events, isSent()]).toEqual([[], false]);
  });

  it('marks the current one as wrong only when the server says so', async () => {
    await change('Tent-pegs-1', 'wrong');
    expect([events, toasts]).toEqual([['incorrect'], ['Incorrect password']]);
  });

  it.each([
    ['an unexplained refusal', { reply: jsonReply(400) }, [['incorrect'], ['Incorrect password']]],
    ['a broken server', { reply: jsonReply(500) }, [[], [FAILURE]]],
    ['no answer', { drop: true }, [[], [FAILURE]]],
  ])('reports what is known about %s', async (_, disturbance, outcome) => {
    platform.control.disturb({ path: '/users/modifyPassword', ...disturbance });
    await change('Tent-pegs-1');
    expect([events, toasts]).toEqual(outcome);
  });
});

it('signs out once the server accepts the account deletion', async () => {
  const { perform, sent } = await startSignedIn();
  const flag = 'profile/profile/REQUEST_ACCOUNT_DELETION_LOADING';
  platform.control.disturb({
    path: '/mobiles/requestAccountDeletion',
    reply: new Reply('false', 'application/json'),
  });
  await perform(profileActions.requestAccountDeletion(), flag);
  expect([toasts, sent(logOut)]).toEqual([[], []]);
  await perform(profileActions.requestAccountDeletion(), flag);
  expect([toasts, sent(logOut)]).toEqual([[expect.any(String)], [logOut()]]);
});

describe('the profile picture', () => {
  const flag = 'PROFILE_IMAGE_LOADING';
  const choose = profileActions.updateProfileImage(UPLOAD_TYPE.CHOOSE_PHOTO);
  const picked = {
    uri: 'file:///tmp/IMG.7/Me.JPG',
    name: 'Me.JPG',
    type: 'image',
    mimeType: 'image/jpeg',
  } as const;

  it('is uploaded with a file name that matches its type', async () => {
    const { dispatch, getState } = await startSignedIn();
    const imgUrl = 'https://pictures.example/maya-2.jpg';
    const send = jest
      .spyOn(ApiClient, 'sendWithToken')
      .mockResolvedValue({ response: { imgUrl }, code: 200 });
    const append = jest.spyOn(FormData.prototype, 'append');
    jest.spyOn(mediaPicker, 'launchImageLibrary').mockResolvedValue(picked);
    dispatch(choose);
    await waitFor(() => expect(getState().profile.img).toBe(imgUrl));
    expect(send).toHaveBeenCalledTimes(1);
    expect(append).toHaveBeenCalledWith(
      'file',
      expect.objectContaining({ uri: picked.uri, name: 'user-profile-picture.jpg', type: 'image/jpeg' }),
    );
  });

  it('stops loading when the learner starts another pick and cancels', async () => {
    const { dispatch, isSet } = await startSignedIn();
    jest.spyOn(ApiClient, 'sendWithToken').mockReturnValue(new Promise(() => {}));
    jest.spyOn(mediaPicker, 'launchImageLibrary').mockResolvedValueOnce(picked).mockResolvedValueOnce(null);
    dispatch(choose);
    await waitFor(() => expect(isSet(flag)).toBe(true));
    dispatch(choose);
    await waitFor(() => expect(isSet(flag)).toBe(false));
  });
});

it("clears a screen's cached images even if some files can't be removed", async () => {
  const { dispatch, getState, perform } = await startSignedIn();
  for (const screen of ['home', 'news', 'training'])
    dispatch(storeFile('images', screen, 'a', 'images/a.png'));
  jest.spyOn(files, 'remove').mockImplementation(async uri => {
    if (uri.endsWith('videos/news')) throw new Error('The device refuses');
  });
  await perform(profileActions.removeImageCache(), 'REMOVE_IMAGE_CACHE_LOADING');
  expect(getState().media.images).toMatchObject({ home: {}, news: {}, training: { a: 'images/a.png' } });
  expect(toasts).toEqual([FAILURE]);
});
