import { Image, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { updateLastBotDateChange } from '#/core/profile/profileActions';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface BexaWelcomeMessageViewProps {
  firstname: string;
  /** Records that the learner has answered. */
  updateLastBotDateChange: () => void;
}

export function BexaWelcomeMessageView({ firstname, ...props }: BexaWelcomeMessageViewProps) {
  const { primary } = useColors();

  const decline = () => {
    props.updateLastBotDateChange();
    Analytics.logEvent('CloseBotFromProactiveMessage');
  };
  const accept = () => {
    props.updateLastBotDateChange();
    NavigationService.navigate('Bot');
    Analytics.logEvent('LaunchBotFromProactiveMessage');
  };

  return (
    <View style={[commonStyles.card, styles.card]}>
      <View style={styles.message}>
        <Image source={illustrations.bexa} style={styles.coach} />
        <View style={[styles.texts, { borderColor: primary }]}>
          <HeadingText type="title3">{i18n.t('sprint_greetings', { username: firstname })}</HeadingText>
          <ThemedText size="m" useDefaultLineHeight>
            {i18n.t('bexa_message')}
          </ThemedText>
        </View>
      </View>
      <View style={styles.answers}>
        <Button
          type="wire"
          text={i18n.t('not_now')}
          onPress={decline}
          isCompact={!device.isTablet}
          style={styles.answer}
        />
        <Button
          text={i18n.t('yes_please')}
          onPress={accept}
          isCompact={!device.isTablet}
          style={styles.answer}
        />
      </View>
    </View>
  );
}

/** Invites the learner to talk to the coach. */
export function BexaWelcomeMessage() {
  const firstname = useAppSelector(userFirstnameSelector);
  const dispatch = useAppDispatch();
  return (
    <BexaWelcomeMessageView
      firstname={firstname}
      updateLastBotDateChange={() => dispatch(updateLastBotDateChange())}
    />
  );
}

const styles = StyleSheet.create({
  card: { padding: metrics.CARD_PADDING, gap: metrics.GRIDx4 },
  message: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3 },
  coach: { width: 63, height: 63 },
  texts: { flex: 1, gap: metrics.GRIDx1, paddingStart: metrics.GRIDx3, borderStartWidth: 2 },
  answers: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: metrics.GRIDx2 },
  answer: { minWidth: 106, flexGrow: device.isTablet ? 0 : 1 },
});
