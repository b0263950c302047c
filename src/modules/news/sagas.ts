import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { call, put, type Saga, takeEvery, type WatcherList } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { type FlagName, storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { network } from '#/platform/network';

import { fetchNews, refreshNews, storeNews } from './actions';
import { FLAGS } from './constants';
import { formatDashboardMedia, formatNews, type NewsResponse } from './formatters';
import { MEDIA_SCREEN } from './selectors';

function* loadNews(): Saga {
  const isOnline = yield* call(network.isConnected);
  yield* waitForIdle();
  if (!isOnline) return;

  const entries = yield* api.get<ServerList<NewsResponse>>('/home/mobile/getNews');
  const media = yield* api.get<unknown>('/mobiles/getDashboardImageOrVideo');
  const news = formatNews(entries);
  if (media) {
    if (typeof media !== 'string') throw new Error('The dashboard media is not a URL');
    news.unshift(formatDashboardMedia(media));
  }
  yield* put(storeNews(news));

  const files = news
    .map(({ image }, index) => ({ remoteUri: image, fileName: `news-${index}` }))
    .filter(({ remoteUri }) => remoteUri);
  if (files.length > 0) yield* put(downloadFiles(TYPE_IMAGE, MEDIA_SCREEN, files));
}

function* newsFlow(flag: FlagName, otherFlag: FlagName): Saga {
  yield* withFlag(flag, withFailureWarning('Failed to fetch the news', loadNews()));
  // The loading flag reads as true until it is first set.
  yield* put(storeFlag(otherFlag, false));
}

export const newsSaga: WatcherList = [
  takeEvery(fetchNews, () => newsFlow(FLAGS.LOADING, FLAGS.REFRESHING)),
  takeEvery(refreshNews, () => newsFlow(FLAGS.REFRESHING, FLAGS.LOADING)),
];
