import { ThemedText } from '#/kit/text/ThemedText';

export const CommunitySearchScreen = () => <ThemedText>Community Search Screen</ThemedText>;
