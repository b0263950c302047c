/*
 * Renders one fixed heading, without translation, data or navigation.
 */
import { ThemedText } from '#/kit/text/ThemedText';

export const CommunitySearchScreen = () => (
  <ThemedText role="heading" aria-level={1}>
    Community Search Screen
  </ThemedText>
);
