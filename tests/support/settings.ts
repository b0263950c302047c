import type { Page } from 'playwright-core';

/** Goes from any of the main tabs to the second tab of the settings screen. */
export const openSettingsTab = async (page: Page) => {
  await page.getByRole('tab', { name: 'Profile', exact: true }).click();
  await page.getByRole('button', { name: 'Settings', exact: true }).click();
  await page.getByRole('tab', { name: 'Settings', exact: true }).click();
};

export const logOut = async (page: Page) => {
  await openSettingsTab(page);
  await page.getByRole('button', { name: 'Log out' }).click();
};
