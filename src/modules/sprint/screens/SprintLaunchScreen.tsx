import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { Touchable } from '#/kit/buttons/Touchable';
import { Slider } from '#/kit/forms/Slider';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { IMAGE_SIZE, SprintPage, sprintStyles } from '../components/SprintPage';

const DURATIONS = [5, 10, 15] as const;

export function SprintLaunchScreen() {
  const { primary } = useColors();
  const orientation = useScreenOrientation();
  const username = useAppSelector(userFirstnameSelector);
  const [minutes, setMinutes] = useState<number>(DURATIONS[0]);
  const minutesText = i18n.t('time.n_minutes', { minutes });

  return (
    <SprintPage>
      <HeadingText type="title1" align="center" style={styles.heading}>
        {i18n.t('sprint').toUpperCase()}
      </HeadingText>
      <IllustratedPage
        image={illustrations.timer}
        imageSize={IMAGE_SIZE}
        footer={
          <Button
            text={i18n.t('lets_go')}
            onPress={() => NavigationService.navigate('Sprint', { duration: minutes })}
            style={sprintStyles.button}
          />
        }
      >
        <GreetingsHeader
          headingLevel={1}
          title={i18n.t('sprint_greetings', { username })}
          subtitle={i18n.t('time_question')}
        />
        <View style={[styles.choice, metrics.getReadableWidthStyle(orientation)]}>
          <ThemedText weight="medium" size="l" align="center">
            {minutesText}
          </ThemedText>
          <Slider
            value={minutes}
            min={DURATIONS[0]}
            max={DURATIONS[2]}
            step={DURATIONS[1] - DURATIONS[0]}
            onChange={setMinutes}
            accessibilityLabel={i18n.t('time_question')}
            valueText={minutesText}
          />
          <View style={styles.picks}>
            {DURATIONS.map(duration => (
              <Touchable
                key={duration}
                aria-pressed={duration === minutes}
                accessibilityState={{ selected: duration === minutes }}
                onPress={() => setMinutes(duration)}
                style={styles.pick}
              >
                <ThemedText weight="bold" color={duration === minutes ? primary : colors.ravenGrey}>
                  {i18n.t('time.n_min', { minutes: duration })}
                </ThemedText>
              </Touchable>
            ))}
          </View>
        </View>
      </IllustratedPage>
    </SprintPage>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: metrics.PAGE_PADDING },
  choice: { alignSelf: 'center', marginTop: metrics.ELEMENTS_SPACING, marginBottom: metrics.GRIDx4 },
  picks: { flexDirection: 'row', justifyContent: 'space-between' },
  pick: { alignItems: 'center', minWidth: 44, minHeight: 44, paddingTop: metrics.GRIDx1 },
});
