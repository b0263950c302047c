import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { UncoveredArea } from './UncoveredArea';

const Height = () => <Text>{metrics.getStatusBarHeight(useScreenOrientation(), true)}</Text>;

const metricsWith = (top: number) => ({
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top, right: 0, bottom: 34, left: 0 },
});

it('tells screens the height of the status bar in their first render, and when it changes', () => {
  render(
    <SafeAreaProvider initialMetrics={metricsWith(47)} testID="window">
      <UncoveredArea>
        <Height />
      </UncoveredArea>
    </SafeAreaProvider>,
  );
  expect(screen.getByText('47')).toBeTruthy();
  fireEvent(screen.getByTestId('window'), 'insetsChange', { nativeEvent: metricsWith(59) });
  expect(screen.getByText('59')).toBeTruthy();
});
