import type { Locator, Page } from 'playwright-core';

export const button = (scope: Page | Locator, name: string | RegExp) =>
  scope.getByRole('button', { name, exact: true });

/** Shorthands for one page. It is passed as a getter, because a test file opens it in a hook. */
export const locatorsOf = (getPage: () => Page) => ({
  button: (name: string | RegExp) => button(getPage(), name),
  see: (text: string | RegExp) => getPage().getByText(text).first().waitFor(),
});
