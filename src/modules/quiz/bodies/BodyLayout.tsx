import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useAppSelector } from '#/core/store/hooks';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { canCommentSelector } from '#/modules/learning';

/** Centres a step body, and keeps its last control clear of the floating comments button. */
export function BodyLayout({ children }: PropsWithChildren) {
  const canComment = useAppSelector(canCommentSelector);
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {children}
      {canComment && !isLandscape && <View style={styles.commentButtonSpace} />}
    </ScrollView>
  );
}

export function BodyButtons({ children }: PropsWithChildren) {
  const width = metrics.getReadableWidthStyle(useScreenOrientation());
  return <View style={[styles.buttons, width]}>{children}</View>;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', padding: metrics.GRIDx3 },
  commentButtonSpace: { height: metrics.FAB_SIZE },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx3,
  },
});
