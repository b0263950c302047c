import { type PropsWithChildren, use } from 'react';
import { StyleSheet, View } from 'react-native';

import { HasFloatingButton } from '#/kit/buttons/FloatingButtonRoom';
import { ScrollView } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

/** Keeps the last control of a step body clear of the floating comments button. */
export function useBodyPadding() {
  const hasButton = use(HasFloatingButton);
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  return hasButton && !isLandscape && styles.aboveCommentsButton;
}

/** Centres a step body. */
export const BodyLayout = ({ children }: PropsWithChildren) => (
  <ScrollView contentContainerStyle={[styles.content, useBodyPadding()]}>{children}</ScrollView>
);

export function BodyButtons({ children }: PropsWithChildren) {
  const width = metrics.getReadableWidthStyle(useScreenOrientation());
  return <View style={[styles.buttons, width]}>{children}</View>;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', padding: metrics.GRIDx3 },
  aboveCommentsButton: { paddingBottom: metrics.GRIDx3 + metrics.FAB_SIZE },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx3,
  },
});
