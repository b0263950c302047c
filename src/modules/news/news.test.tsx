import { screen, waitFor } from '@testing-library/react-native';

import { downloadFiles } from '#/core/media/mediaActions';
import { device } from '#/platform/device';
import { network } from '#/platform/network';

import { Reply } from '../../../sandbox/http/reply';
import { layOutWindow } from '../../../tests/unit/layOutWindow';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { fetchNews, refreshNews } from './actions';
import { formatDashboardMedia } from './formatters';
import { isNewsLoadingSelector, isNewsRefreshingSelector } from './selectors';

const sandbox = startTestSandbox();

it('stores the dashboard media before the news, and keeps both when a later response is malformed', async () => {
  jest.spyOn(network, 'isConnected').mockResolvedValue(true);
  const { store, sent } = await startSignedIn();
  const untilDone = () =>
    waitFor(() =>
      expect(isNewsLoadingSelector(store.getState()) || isNewsRefreshingSelector(store.getState())).toBe(
        false,
      ),
    );
  store.dispatch(fetchNews());
  await untilDone();
  const { news } = store.getState();
  expect(news.list.map(({ type }) => type)).toEqual(['image', undefined, undefined, undefined]);
  expect(sent(downloadFiles)).toMatchObject([
    { payload: { screen: 'news', files: [0, 1, 2, 3].map(index => ({ fileName: `news-${index}` })) } },
  ]);

  const warn = jest.spyOn(console, 'warn').mockImplementation();
  sandbox.control.disturb({
    path: '/mobiles/getDashboardImageOrVideo',
    reply: new Reply('{}', 'application/json'),
  });
  store.dispatch(refreshNews());
  await untilDone();
  expect(store.getState().news).toBe(news);
  warn.mockRestore();
});

it.each([
  ['https://cdn.example/a.JPG', 'image'],
  ['https://cdn.example/a.png?v=2#top', 'image'],
  ['https://cdn.example/a.webp', 'image'],
  ['https://cdn.example/a.Gif', 'gif'],
  ['https://cdn.example/a.mp4?poster=a.png', 'video'],
])('takes %s for %s', (url, type) => expect(formatDashboardMedia(url)).toEqual({ image: url, type }));

it('loads only web URLs in the app', async () => {
  const { open } = await renderScreen('News', { url: 'HTTPS://example.com', title: 'Winter' });
  const failures = () => screen.queryAllByText(/Something went wrong/);
  await screen.findByLabelText('Winter');
  await open('News', { url: 'www.example.com', title: 'Spring' });
  expect((await screen.findByLabelText('Spring')).props.source).toEqual({ uri: 'https://www.example.com' });
  expect(failures()).toHaveLength(0);
  for (const url of ['javascript:alert(1)', 'file:///etc/hosts', '']) {
    await open('WebView', { uri: url });
    await waitFor(() => expect(failures()).toHaveLength(1));
    await open('News', { url });
    await waitFor(() => expect(failures()).toHaveLength(1));
  }
});

it('ends a page above the home indicator', async () => {
  const notch = jest.spyOn(device, 'hasNotch', 'get').mockReturnValue(true);
  await renderScreen('News', { url: 'https://example.com', title: 'Winter' });
  await screen.findByLabelText('Winter');
  const find = await layOutWindow(390, 844);
  expect(find(({ type }) => type === 'WebView')[0]!.bottom).toBe(844 - 34);
  notch.mockRestore();
});
