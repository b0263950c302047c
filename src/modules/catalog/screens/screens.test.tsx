import { setTimeout as wait } from 'node:timers/promises';

import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { storeCompanyInfos } from '#/core/company/companyInfos';
import { DateUtils } from '#/core/dates/DateUtils';
import { NavigationService } from '#/core/navigation/NavigationService';

import { OFFER } from '../../../../sandbox/features/catalog/featuredOffers';
import { Reply } from '../../../../sandbox/http/reply';
import { renderNavigator, renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { favoriteTraining } from '../actions';
import { getDefaultFiltersValue } from '../filters';

const sandbox = startTestSandbox();

const button = (name: string | RegExp) => screen.findByRole('button', { name });

// On a busy machine, the two halves of a double tap can be so far apart that they count as two taps.
let now = performance.now();
jest.spyOn(performance, 'now').mockImplementation(() => now);
const endDoubleTap = () => {
  now += 500;
};

const searchedCategories = () =>
  sandbox.control.requests('/trainings/Catalog').map(({ query }) => query.categories);

it('applies every initial filter, also once the catalog is mounted', async () => {
  const inCategory = (id: number) => ({ initialFilter: { ...getDefaultFiltersValue(), categories: [id] } });
  const { open, currentRoute } = await renderScreen('CatalogStack', inCategory(75));
  await screen.findByText('13 results');
  await open('TrainingsList', { catalogSection: 'recommended' });
  await waitFor(() => expect(searchedCategories()).toHaveLength(2));

  await open('CatalogStack', inCategory(76));
  await screen.findByText('12 results');
  expect(currentRoute()?.name).toBe('Catalog');
  await open('CatalogStack', inCategory(76));
  await waitFor(() => expect(searchedCategories()).toEqual(['75', undefined, '76', '76']));
});

it('keeps an initial category for typed searches until the filters are applied without it', async () => {
  await renderScreen('CatalogStack', {
    initialFilter: { ...getDefaultFiltersValue(), categories: [75] },
  });
  const searchFor = async (text: string) => {
    fireEvent.changeText(await screen.findByPlaceholderText('Search'), text);
    await screen.findByText(`The results of your search for "${text}"`);
  };
  await screen.findByText('13 results');
  await searchFor('boot');
  fireEvent.press(await button('Filters'));
  fireEvent.press(await button('Reset filters'));
  fireEvent.press(await button('Apply'));
  await waitFor(() => expect(searchedCategories()).toHaveLength(3));
  await searchFor('hike');
  expect(searchedCategories()).toEqual(['75', '75', undefined, undefined]);
});

it('re-renders only the cards of a training that becomes a favorite', async () => {
  const { store } = await renderScreen('Catalog');
  await screen.findAllByText('Layering for cold weather');
  const formatDuration = jest.spyOn(DateUtils, 'clockFormatTime');
  act(() => void store.dispatch(favoriteTraining(OFFER.approval)));
  expect(new Set(formatDuration.mock.calls.flat())).toEqual(new Set([180]));
  await waitFor(() => expect(sandbox.control.requests('/trainings/favoriteTraining')[0]?.status).toBe(200));
});

it('removes one favorite, and opens nothing, when its heart is tapped twice', async () => {
  const { store, currentRoute } = await renderScreen('TrainingsList', { catalogSection: 'favorites' });
  fireEvent.press(await button('Remove from favorites, Ski boot workshop'));
  fireEvent.press(await button('Remove from favorites, Fire safety'));
  fireEvent.press(await button(/^Fire safety/));
  expect(store.getState().catalog.trainings.list).toEqual([2012, 106]);
  expect(currentRoute()?.name).toBe('TrainingsList');
});

it('shows a registration although the first refetch fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { toasts } = await renderScreen('CatalogTraining', { trainingId: OFFER.approval });
  const register = await button('Register');
  const path = '/trainings/Quillstore/getQuillstoreTrainingDetails';
  sandbox.control.disturb({ path });
  sandbox.control.disturb({ path, drop: true });
  fireEvent.press(register);
  await button('Pending approval');
  await waitFor(() => expect(toasts).toEqual([expect.stringContaining('awaiting approval')]));
});

it('offers a review to a learner who comes back from completing the training', async () => {
  const { open, run } = await renderScreen('CatalogTraining', { trainingId: OFFER.direct });
  fireEvent.press(await button('Register'));
  await button('See training');
  await open('Terms');
  for (const stepId of [200101, 200102, 200103]) {
    const done = { state: 'success', date: '2026-03-02 09:00:00' };
    await run(() => api.post(`/userstepstates/UniqueUSS/${stepId}`, done)).result;
  }

  act(() => NavigationService.goBack());
  expect(screen.getByText(/must complete the training/)).toBeTruthy();
  await button('Write a review');
});

describe('a registration with a period and a session', () => {
  const open = async (proposesessionsmandatory: boolean) => {
    const app = renderNavigator(await startSignedIn());
    const { company, infos, plans, versions, settings, ldaps } = app.store.getState().companyinfos;
    const changed = { ...settings, catalog: { ...settings?.catalog, proposesessionsmandatory } };
    app.store.dispatch(storeCompanyInfos(company, infos, plans, versions, changed, ldaps));
    await app.open('CatalogTraining', { trainingId: OFFER.periodsAndSessions });
    fireEvent.press(await button('Register'));
    expect(await button('Next')).toBeDisabled();
  };
  const chooseSecond = () =>
    screen
      .getAllByRole('radio')
      .slice(1, 2)
      .forEach(choice => fireEvent.press(choice));
  const subscriptions = () =>
    sandbox.control.requests('/trainings/Quillstore/quillstoreSubscription').map(({ query }) => query);

  it('requires the session if that is mandatory', async () => {
    await open(true);
    chooseSecond();
    fireEvent.press(await button('Next'));
    expect(await button('Confirm')).toBeDisabled();
    chooseSecond();
    endDoubleTap();
    fireEvent.press(await button('Confirm'));
    await button('See training');
    expect(subscriptions()).toEqual([{ by: 'user', ts: '20051', 'modulesession-20051': '200512' }]);
  });

  it('can be sent without a session, but not by a double tap on "Next"', async () => {
    await open(false);
    chooseSecond();
    fireEvent.press(await button('Next'));
    endDoubleTap();
    fireEvent.press(await button('BACK'));
    fireEvent.press(await button('Next'));
    fireEvent.press(await button('Confirm'));
    // A request would need some time to arrive.
    await wait(500);
    expect(subscriptions()).toEqual([]);
    endDoubleTap();
    fireEvent.press(await button('Confirm'));
    await button('See training');
    expect(subscriptions()).toEqual([{ by: 'user', ts: '20051' }]);
  });
});

it('stays on the open screen when a review is accepted after its form was left', async () => {
  const { open, toasts, currentRoute } = await renderScreen('AddReview', { trainingId: 106 });
  fireEvent.changeText(screen.getByLabelText('Title'), ' ');
  fireEvent.changeText(screen.getByLabelText('Your review'), 'Useful');
  expect(await button('Send')).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText('Title'), 'Good');
  fireEvent.press(await button('Send'));

  act(() => NavigationService.goBack());
  await open('CatalogDescription', { trainingId: 106 });
  await waitFor(() => expect(toasts).toEqual(['Your review has been sent']));
  expect(currentRoute()?.name).toBe('CatalogDescription');
});

it('finds a colleague with a short name to share a training with', async () => {
  const person = { id: 901, name: '山田 太郎', username: 'taro' };
  const path = '/users/getPossibleUsersToShareTraining';
  const { open } = await renderScreen('CatalogTraining', { trainingId: OFFER.approval });
  await button('Register');
  await open('CatalogShareTrainingByEmail', { trainingId: OFFER.approval });
  const recipients = await screen.findByLabelText('Recipients');
  sandbox.control.disturb({ path, reply: new Reply(JSON.stringify([person]), 'application/json') });
  fireEvent.changeText(recipients, 'ta');
  fireEvent.changeText(recipients, '太');
  await screen.findByText(/太郎/);
  expect(sandbox.control.requests(path).map(({ query }) => query.q)).toEqual(['太']);
});
