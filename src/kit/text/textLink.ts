/** Props for an inline link. In the browser, Enter activates it too. */
export const textLink = (follow: () => void) => ({
  role: 'link' as const,
  onPress: follow,
  onKeyDown: ({ key }: { key: string }) => {
    if (key === 'Enter') follow();
  },
});
