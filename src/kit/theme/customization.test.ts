import {
  customizationReducer,
  customizationSelectorFormatted,
  formatCustomization,
  INITIAL_STATE,
  primaryColorSelector,
  storeCustomizations,
} from './customization';

const everything = {
  activate_catalog: 1,
  activate_gradient: true,
  primary_color: '#123456',
  font: 'lato',
  activate_help_popup: true,
  custom_help_message: 'Ask Ana',
  activate_custom_title: true,
  custom_title: 'Hello',
  custom_message: 'Learn with us',
  button_title: 'Site',
  button_url: 'https://site.example',
  activate_custom_background: true,
  custom_background_type: 'color',
  login_font_color: '#fff',
  login_background_color: '#000',
  logo_url: 'https://site.example/logo.png',
};

describe('formatCustomization', () => {
  it("uses the build's defaults when the tenant has no customisation", () => {
    expect(formatCustomization()).toBe(INITIAL_STATE);
    expect(formatCustomization({ ...everything, activated: 0 })).toBe(INITIAL_STATE);
  });

  it('uses every field of an active customisation', () => {
    expect(formatCustomization({ ...everything, activated: 1 })).toEqual({
      activated: true,
      catalogActivated: true,
      communityActivated: false,
      sprintActivated: false,
      useGradient: true,
      primaryColor: '#123456',
      font: 'lato',
      helpPopupActivated: true,
      helpPopupMessage: 'Ask Ana',
      customTitleActivated: true,
      customTitle: 'Hello',
      customMessage: 'Learn with us',
      loginButtonTitle: 'Site',
      loginButtonUrl: 'https://site.example',
      customBackgroundActivated: true,
      customBackgroundType: 'color',
      loginFontColor: '#fff',
      loginBackgroundColor: '#000',
      loginImageUrl: '',
      logoUrl: 'https://site.example/logo.png',
    });
  });

  it('skips disabled fields and falls back to defaults for missing ones', () => {
    const custom = formatCustomization({
      ...everything,
      activated: true,
      activate_gradient: undefined,
      primary_color: null,
      font: undefined,
      activate_help_popup: false,
      activate_custom_title: true,
      activate_custom_background: 0,
    });
    expect(custom).toMatchObject({
      useGradient: false,
      primaryColor: '#0f4c81',
      font: 'open_sans',
      helpPopupMessage: '',
      customTitle: 'Hello',
      loginFontColor: '#32325d',
      logoUrl: '',
    });
    expect(formatCustomization({ activated: true, primary_color: '' }).primaryColor).toBe('');
  });

  it.each(['primary_color', 'font', 'button_title', 'login_font_color'])('takes false for no %s', key => {
    const withText = (text: false | null) =>
      formatCustomization({ ...everything, activated: true, [key]: text });
    expect(withText(false)).toEqual(withText(null));
  });
});

describe('the slice', () => {
  const companyinfos = (settings: object) => ({ companyinfos: { settings } });
  const format = (state: object) => Reflect.apply(customizationSelectorFormatted, undefined, [state]);

  it('merges a partial update', () => {
    const state = customizationReducer(INITIAL_STATE, storeCustomizations({ primaryColor: '#fff' }));
    expect(state).toEqual({ ...INITIAL_STATE, primaryColor: '#fff' });
  });

  it.each([
    ['#b3125a', '#b3125a'],
    ['rgb(1, 2, 3)', 'rgb(1, 2, 3)'],
    ['', '#0f4c81'],
    ['#12345', '#0f4c81'],
  ])('turns the company colour "%s" into %s', (primaryColor, expected) => {
    expect(primaryColorSelector({ customization: { ...INITIAL_STATE, primaryColor } })).toBe(expected);
  });

  it('returns the defaults before it is set', () => {
    expect(primaryColorSelector({})).toBe('#0f4c81');
    expect(format(companyinfos({}))).toBe(INITIAL_STATE);
  });

  it('reads modules from the company settings unless the tenant customises them', () => {
    const settings = companyinfos({ catalog: { activated_catalog: 1 }, communication: { activated: false } });
    const modules = { catalogActivated: false, communityActivated: true };

    const own = { ...INITIAL_STATE, ...modules, activated: true };
    expect(format({ ...settings, customization: own })).toMatchObject(modules);

    const general = { ...own, activated: false };
    expect(format({ ...settings, customization: general })).toMatchObject({
      catalogActivated: true,
      communityActivated: false,
      primary: '#0f4c81',
    });
  });
});
