/*
 * Shows the current route's name in the middle. `useRoute` throws outside a screen, so render it
 * within a navigator.
 */
import { useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { ThemedText } from '#/kit/text/ThemedText';

export const PlaceholderScreen = () => (
  <View style={styles.screen}>
    <ThemedText size="l">{useRoute().name}</ThemedText>
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
