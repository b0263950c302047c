/*
 * Shows the user's picture, name and email in the middle of the screen, above a button that signs
 * out. The user comes from the store through `userSelector`, so the texts follow a later change of
 * the profile. The button dispatches `logOut` and nothing else: this screen neither clears data
 * nor navigates away itself.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { userSelector } from '#/core/profile/profileSelectors';
import { logOut } from '#/core/session/authActions';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

export const AccountScreen = () => {
  const dispatch = useAppDispatch();
  const { displayName, firstname, lastname, email, img } = useAppSelector(userSelector);

  return (
    <View style={styles.screen}>
      <Avatar width={2 * metrics.GRIDx10} firstName={firstname} lastName={lastname} imageUrl={img} />
      <ThemedText size="l" weight="bold" align="center" style={styles.name}>
        {displayName}
      </ThemedText>
      <ThemedText color={colors.ravenGrey} align="center">
        {email}
      </ThemedText>
      <Button
        type="wire"
        text={i18n.t('disconnection')}
        onPress={() => dispatch(logOut())}
        style={styles.button}
      />
    </View>
  );
};

/**
 * In `button`, `marginTop` stands after the spread, so it wins if the shared width style ever gets
 * a top margin of its own.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: metrics.PAGE_PADDING },
  name: { marginTop: metrics.GRIDx3, marginBottom: metrics.GRIDx1 },
  button: { ...metrics.LOGIN_INPUT_WIDTH, marginTop: metrics.GRIDx8 },
});
