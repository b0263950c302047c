import { Image, StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { useAppSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { Touchable } from '#/kit/buttons/Touchable';
import { NumberBadge } from '#/kit/feedback/NumberBadge';
import { useColors } from '#/kit/theme/customization';

import { bexaNotificationCountSelector } from '../selectors';

const SIZE = 28;
const COUNT_SIZE = 12;
/** Extends the touch area to 44 points without taking up space. */
const REACH = 8;

const openCoach = () => {
  NavigationService.navigate('Bot');
  Analytics.logEvent('LaunchBotFromHeaderIcon');
};

/** A header button that opens the coach and shows its unread count. */
export function BexaBadgeView({ notificationNumber }: { notificationNumber?: number }) {
  const { primary } = useColors();
  const name = i18n.t('bexa_the_bot');
  return (
    <Touchable
      accessibilityLabel={notificationNumber ? `${name} (${notificationNumber})` : name}
      onPress={openCoach}
      style={styles.button}
    >
      <Image source={illustrations.bexa} style={styles.coach} />
      <NumberBadge
        number={notificationNumber}
        maxNumber={9}
        isPlusIsFirst
        size={COUNT_SIZE}
        backgroundColor={primary}
        containerStyle={styles.count}
      />
    </Touchable>
  );
}

export function BexaBadge() {
  return <BexaBadgeView notificationNumber={useAppSelector(bexaNotificationCountSelector)} />;
}

const styles = StyleSheet.create({
  button: { padding: REACH, margin: -REACH },
  coach: { width: SIZE, height: SIZE },
  count: {
    position: 'absolute',
    top: REACH - COUNT_SIZE / 3,
    end: REACH - COUNT_SIZE / 3,
    // Separates the badge from an image of the same colour.
    outlineWidth: 1,
    outlineStyle: 'solid',
    outlineColor: colors.white,
  },
});
