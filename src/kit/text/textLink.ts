/** The properties of a part of a text that leads somewhere; in the browser, the enter key follows it as well. */
export const textLink = (follow: () => void) => ({
  role: 'link' as const,
  onPress: follow,
  onKeyDown: ({ key }: { key: string }) => {
    if (key === 'Enter') follow();
  },
});
