import { configureStore } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { authenticationReducer } from '#/core/session/authenticationReducer';
import { connectionReducer } from '#/core/store/connection';
import { customizationReducer } from '#/kit/theme/customization';
import { device } from '#/platform/device';

import { VideoStepBody } from './VideoStepBody';

const isIos = device.system === 'ios';
const calls: string[] = [];

async function show(url: string, type: 'regular' | 'embed' = 'regular') {
  const store = configureStore({
    reducer: {
      authentication: authenticationReducer,
      connection: connectionReducer,
      customization: customizationReducer,
    },
    preloadedState: { connection: { isConnected: true } },
  });
  render(
    <Provider store={store}>
      <VideoStepBody
        content={{ type, url }}
        stepTitle="Knots"
        isFullscreen={false}
        screenOrientation="portrait"
        validateStep={() => calls.push('validated')}
        sendActivity={activity => calls.push(activity)}
      />
    </Provider>,
  );
  await act(async () => {});
  return screen.UNSAFE_root.findAll(({ type: name }) => String(name) === 'WebView')[0];
}

it('loads an embedded page without a frame, which sign-in pages forbid', async () => {
  const page = await show('https://videos.example/watch/1', 'embed');
  expect(page?.props.source.uri).toBe('https://videos.example/watch/1');
});

it('plays and reports an online WebM in a web view on iOS, whose player has no WebM', async () => {
  const page = await show('https://a.example/12.webm?a=1&copy=2');
  if (!isIos) {
    expect(page).toBeUndefined();
    return;
  }
  expect(page?.props.source.html).toContain('src="https://a.example/12.webm?a=1&amp;copy=2"');
  const say = (data: string) => act(() => page?.props.onMessage({ nativeEvent: { data } }));
  for (const event of ['play', 'pause', 'play', 'ended']) say(event);
  expect(calls).toEqual(['play', 'pause', 'play', 'validated', 'complete']);
  say('error');
  expect(screen.getByText(/Something went wrong/)).toBeTruthy();
});

it.each(['file:///documents/12.webm', 'https://a.example/12.mp4'])(
  'leaves %s to the native player',
  async url => {
    expect(await show(url)).toBeUndefined();
  },
);
