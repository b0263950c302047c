import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { processColor } from 'react-native';

import { colors, lightenColor } from '#/core/colors';
import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { appCustomization } from '#/core/config/appCustomization';
import { useAppSelector } from '#/core/store/hooks';
import { noPayload } from '#/core/store/noPayload';

const STORE_CUSTOMIZATIONS = 'customization/store-customization';
const CLEAR_CUSTOMIZATIONS = 'customization/clear-customization';

/** The server sends null or false for a text that is not set. An empty one is set. */
type OptionalText = string | false | null;

/** The backend's shape, as sent with the company's sign-in info. */
export interface CompanyCustomization {
  activated?: unknown;
  activate_catalog?: unknown;
  activate_community?: unknown;
  activate_sprint?: unknown;
  activate_gradient?: unknown;
  activate_help_popup?: unknown;
  activate_custom_title?: unknown;
  activate_custom_background?: unknown;
  primary_color?: OptionalText;
  font?: OptionalText;
  custom_help_message?: OptionalText;
  custom_title?: OptionalText;
  custom_message?: OptionalText;
  button_title?: OptionalText;
  button_url?: OptionalText;
  custom_background_type?: OptionalText;
  login_font_color?: OptionalText;
  login_background_color?: OptionalText;
  login_image_url?: OptionalText;
  logo_url?: OptionalText;
}

export interface Customization {
  activated: boolean;
  helpPopupActivated: boolean;
  catalogActivated: boolean;
  communityActivated: boolean;
  sprintActivated: boolean;
  customBackgroundActivated: boolean;
  customTitleActivated: boolean;
  helpPopupMessage: string;
  customBackgroundType: string;
  customMessage: string;
  customTitle: string;
  primaryColor: string;
  useGradient: boolean;
  font: string;
  loginButtonTitle: string;
  loginButtonUrl: string;
  loginFontColor: string;
  loginBackgroundColor: string;
  loginImageUrl: string;
  logoUrl: string;
}

export interface FormattedCustomization extends Customization {
  primary?: string;
}

interface ThemeColors {
  primary: string;
  primaryLight: string;
  useGradient: boolean;
  loginFontColor: string;
}

export const INITIAL_STATE: Customization = {
  activated: false,
  helpPopupActivated: false,
  catalogActivated: appCustomization.modules.catalog.activated,
  communityActivated: appCustomization.modules.community.activated,
  sprintActivated: appCustomization.modules.sprint.activated,
  customBackgroundActivated: false,
  customTitleActivated: false,
  helpPopupMessage: '',
  customBackgroundType: '',
  customMessage: '',
  customTitle: '',
  primaryColor: appCustomization.ui.colors.primary,
  useGradient: appCustomization.ui.useGradient,
  font: appCustomization.ui.defaultFontFamily,
  loginButtonTitle: '',
  loginButtonUrl: '',
  loginFontColor: colors.text,
  loginBackgroundColor: colors.white,
  loginImageUrl: '',
  logoUrl: '',
};

export function formatCustomization(custom?: CompanyCustomization | null): Customization {
  if (!custom?.activated) return INITIAL_STATE;

  const hasHelp = Boolean(custom.activate_help_popup);
  const hasTitle = Boolean(custom.activate_custom_title);
  const hasBackground = Boolean(custom.activate_custom_background);
  const textOr = (value: OptionalText | undefined, fallback: string) =>
    typeof value === 'string' ? value : fallback;
  const gated = (isOn: boolean, value: OptionalText | undefined, fallback: string) =>
    textOr(isOn && value, fallback);

  return {
    activated: true,
    useGradient: Boolean(custom.activate_gradient),
    primaryColor: textOr(custom.primary_color, INITIAL_STATE.primaryColor),
    font: textOr(custom.font, INITIAL_STATE.font),
    catalogActivated: Boolean(custom.activate_catalog),
    communityActivated: Boolean(custom.activate_community),
    sprintActivated: Boolean(custom.activate_sprint),
    helpPopupActivated: hasHelp,
    helpPopupMessage: gated(hasHelp, custom.custom_help_message, INITIAL_STATE.helpPopupMessage),
    customTitleActivated: hasTitle,
    customTitle: gated(hasTitle, custom.custom_title, INITIAL_STATE.customTitle),
    customMessage: gated(hasTitle, custom.custom_message, INITIAL_STATE.customMessage),
    loginButtonTitle: gated(hasTitle, custom.button_title, INITIAL_STATE.loginButtonTitle),
    loginButtonUrl: gated(hasTitle, custom.button_url, INITIAL_STATE.loginButtonUrl),
    customBackgroundActivated: hasBackground,
    customBackgroundType: gated(
      hasBackground,
      custom.custom_background_type,
      INITIAL_STATE.customBackgroundType,
    ),
    loginFontColor: gated(hasBackground, custom.login_font_color, INITIAL_STATE.loginFontColor),
    loginBackgroundColor: gated(
      hasBackground,
      custom.login_background_color,
      INITIAL_STATE.loginBackgroundColor,
    ),
    loginImageUrl: gated(hasBackground, custom.login_image_url, INITIAL_STATE.loginImageUrl),
    logoUrl: gated(hasBackground, custom.logo_url, INITIAL_STATE.logoUrl),
  };
}

export const storeCustomizations = createAction(
  STORE_CUSTOMIZATIONS,
  (customizations: Partial<Customization>) => ({ payload: { customizations } }),
);
export const clearCustomizations = createAction(CLEAR_CUSTOMIZATIONS, noPayload);

export const customizationReducer = createReducer(INITIAL_STATE, builder =>
  builder
    .addCase(storeCustomizations, (state, { payload }) => ({ ...state, ...payload.customizations }))
    .addCase(clearCustomizations, () => INITIAL_STATE),
);

interface ThemedState {
  customization?: Customization;
}

const customizationSelector = (state: ThemedState) => state.customization;

const createFieldSelector =
  <K extends keyof Customization>(field: K) =>
  (state: ThemedState): Customization[K] =>
    state.customization?.[field] ?? INITIAL_STATE[field];

/** The build's colour if the company's is empty or mistyped. */
export const primaryColorSelector = createSelector([createFieldSelector('primaryColor')], color =>
  typeof processColor(color) === 'number' ? color : INITIAL_STATE.primaryColor,
);
const loginFontColorSelector = createFieldSelector('loginFontColor');
const useGradientSelector = createFieldSelector('useGradient');
export const fontSelector = createFieldSelector('font');

export const customizationSelectorFormatted = createSelector(
  [
    customizationSelector,
    primaryColorSelector,
    useGradientSelector,
    settingGenerator('catalog', 'activated_catalog'),
    settingGenerator('communication', 'communityboard'),
  ],
  (customization, primary, useGradient, catalogSetting, communitySetting): FormattedCustomization => {
    if (!customization) return INITIAL_STATE;
    const { activated, catalogActivated, communityActivated } = customization;
    return {
      ...customization,
      primary,
      useGradient,
      catalogActivated: activated ? catalogActivated : Boolean(catalogSetting),
      communityActivated: activated ? communityActivated : Boolean(communitySetting),
    };
  },
);

export const isCatalogActivatedSelector = createSelector(
  [customizationSelectorFormatted],
  ({ catalogActivated }) => Boolean(catalogActivated),
);

const themeColorsSelector = createSelector(
  [primaryColorSelector, useGradientSelector, loginFontColorSelector],
  (primary, useGradient, loginFontColor): ThemeColors => ({
    primary,
    primaryLight: lightenColor(primary, 5),
    useGradient,
    loginFontColor,
  }),
);

export const useCustomization = () => useAppSelector(customizationSelectorFormatted);

export const useColors = () => useAppSelector(themeColorsSelector);
