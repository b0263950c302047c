import { StyleSheet, View } from 'react-native';

import { Loader } from '#/kit/feedback/Loader';

/** Shown while the application starts. */
export const ReconnectionScreen = () => (
  <View style={styles.screen}>
    <Loader />
  </View>
);

const styles = StyleSheet.create({ screen: { flex: 1 } });
