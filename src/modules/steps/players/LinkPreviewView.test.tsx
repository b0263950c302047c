import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { storeFrontUrl } from '#/core/session/authActions';

import { startStore } from '../../../../tests/unit/runningStore';

import { linkPreviewService } from './linkPreviewService';
import { LinkPreviewView } from './LinkPreviewView';

it.each([
  // Video platforms reject embeds without a referrer.
  ['url', { uri: 'https://videos.example/1', headers: { referer: 'https://campus.example' } }],
  // With a base URL, the service's scripts would run as the company's site.
  ['html', { html: 'https://videos.example/1' }],
] as const)('shows a preview of the type "%s" as %j', async (dataType, source) => {
  const preview = { dataType, dataValue: 'https://videos.example/1' };
  jest.spyOn(linkPreviewService, 'getEmbedUrlData').mockResolvedValue(preview);
  const { store } = startStore();
  store.dispatch(storeFrontUrl('https://campus.example'));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <LinkPreviewView url="https://videos.example/1" title="Leather" />
      </NavigationContainer>
    </Provider>,
  );
  expect((await screen.findByLabelText('Leather')).props.source).toEqual(source);
});
