import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { runChecksOnLogin } from '#/core/session/authActions';
import { useAppDispatch } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';

/** The first thing after every sign-in and start: what does the platform ask of the learner before the rest? */
export function RedirectionScreen() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(runChecksOnLogin());
  }, [dispatch]);

  return (
    <View style={styles.screen}>
      <Loader />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
