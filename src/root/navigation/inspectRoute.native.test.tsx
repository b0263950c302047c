import { type ReactElement, useEffect, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { settings } from '#/core/config/settings';
import { Touchable } from '#/kit/buttons/Touchable';
import { device } from '#/platform/device';

import { inspectRoute } from '../../../tests/routes/inspectRoute';
import { startTestSandbox } from '../../../tests/unit/sandbox';

const sandbox = startTestSandbox();

let renderContent: () => ReactElement;

/** Shows its content only once a request has finished. */
function MockScreen() {
  const [isLoaded, setLoaded] = useState(false);
  useEffect(() => {
    void fetch(settings.addressEchoUrl).then(() => setLoaded(true));
  }, []);
  return isLoaded ? renderContent() : null;
}

jest.mock('#/kit/web/FullScreenVideo', () => ({ FullScreenVideo: () => <MockScreen /> }));

const inspect = (content: () => ReactElement) => {
  renderContent = content;
  sandbox.control.disturb({ path: '/address', delay: 300 });
  return inspectRoute({ route: 'FullScreenVideo', params: { url: '' } });
};

it('finds text and styles that devices reject, in content that loads late', async () => {
  const count = 0;
  const browserStyle: object = { position: 'fixed', width: '100vw', whiteSpace: 'nowrap' };
  const faults = await inspect(() => (
    <>
      <View>{count && <Text>Unread</Text>}</View>
      <View style={[{ width: count / count }, { transform: [{ scale: NaN }] }]} />
      <View style={browserStyle} />
      <Text style={{ fontSize: 0, width: 20, height: 20 }}>Hidden</Text>
      <View role="img" aria-label="5 comments" />
      <Text aria-live="polite">
        1 <Text style={{ textAlign: 'left' }}>of 2</Text>
      </Text>
    </>
  ));
  expect(faults.map(fault => fault.split(' in <')[0])).toEqual([
    'text outside <Text> ("0")',
    'invalid number (width: NaN)',
    'invalid number (transform: [{"scale":null}])',
    'browser-only value (position: fixed)',
    'browser-only value (width: 100vw)',
    'browser-only style (whiteSpace: nowrap)',
    'font size must be positive (fontSize: 0)',
    'lost label (5 comments)',
    'live region on a text',
    'alignment of a part',
  ]);
});

it('finds warnings, React errors and failed requests', async () => {
  const faults = await inspect(() => {
    console.warn('Deprecated');
    void fetch(`${settings.addressEchoUrl}/unknown`);
    return <View>{[<View key="same" />, <View key="same" />]}</View>;
  });
  expect(faults).toEqual([
    'warn: Deprecated',
    expect.stringContaining('two children with the same key'),
    expect.stringContaining('status 404'),
  ]);
});

it('finds content without a size, and scroll views that Android cannot scroll', async () => {
  const faults = await inspect(() => (
    <View style={{ flex: 1 }}>
      <View style={{ flex: 1, flexGrow: 0, flexBasis: 'auto' }}>
        <Text>Failed</Text>
      </View>
      <View style={{ flex: 1, flexDirection: 'row', transform: [{ translateX: -320 }] }}>
        <View aria-hidden style={{ width: 320 }} />
        <ScrollView style={{ width: 320, flexShrink: 0 }}>
          <Text>Second page</Text>
        </ScrollView>
      </View>
    </View>
  ));
  expect(faults).toEqual([
    'portrait: no room for <View> "Failed"',
    ...(device.system === 'android' ? ['portrait: <RCTScrollView> "Second page" is out of reach'] : []),
  ]);
});

it('finds controls that take the touches of a neighbour, but not a button on a card', async () => {
  const row = { height: 44, alignSelf: 'stretch' } as const;
  const faults = await inspect(() => (
    <View>
      <ScrollView style={{ height: 100 }}>
        <Touchable accessibilityLabel="First" onPress={() => {}} style={row} />
        <Touchable accessibilityLabel="Second" hitSlop={0} onPress={() => {}} style={row} />
        <Touchable accessibilityLabel="Third" onPress={() => {}} style={row} />
      </ScrollView>
      <Touchable accessibilityLabel="Next" onPress={() => {}} style={row} />
      <Touchable accessibilityLabel="Card" onPress={() => {}} style={{ height: 90, marginTop: 10 }} />
      <Touchable
        accessibilityLabel="Heart"
        onPress={() => {}}
        style={{ width: 20, height: 20, marginTop: -85 }}
      />
    </View>
  ));
  expect(faults).toEqual([
    'portrait: <View> "Third" takes touches from <View> "Second"',
    'portrait: <View> "Next" takes touches from <View> "Third"',
  ]);
});
