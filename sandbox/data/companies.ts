import { type CustomField, accountFields, companyFields } from './customFields';
import { everySetting, fewSettings } from './settings';

type SignInMethod = 'normal' | 'sso' | 'twoauth' | 'deeplink' | 'signupactivated';

export interface Company {
  id: number;
  name: string;
  subdomain: string;
  /** A custom domain that also resolves to the company. */
  ownDomain: string;
  server: 'aws' | 'ovh';
  partnerId: number | null;
  signInMethods: SignInMethod[];
  /** Consecutive wrong passwords that lock an account; null for no limit. */
  attemptsBeforeLock: number | null;
  customization: Record<string, string | boolean>;
  settings: Record<string, Record<string, string | number | boolean>>;
  customFields: CustomField[];
}

const tindral: Company = {
  id: 1,
  name: 'Tindral',
  subdomain: 'tindral',
  ownDomain: 'campus.tindral.example',
  server: 'aws',
  partnerId: 12,
  signInMethods: ['normal', 'sso', 'signupactivated'],
  attemptsBeforeLock: 5,
  customization: {
    activated: true,
    activate_catalog: true,
    activate_community: true,
    activate_sprint: true,
    activate_gradient: true,
    // Dark enough that white text also reaches 4.5:1 on the lighter end of the gradient.
    primary_color: '#185842',
    font: 'montserrat',
    activate_help_popup: false,
    activate_custom_title: true,
    custom_title: 'Tindral Campus',
    custom_message: 'Everything you need before you meet the next customer.',
    button_title: false,
    button_url: false,
    activate_custom_background: true,
    custom_background_type: 'color',
    login_background_color: '#f4f8f5',
    login_font_color: '#1d3a30',
    logo_url: '{{origin}}/storage/pictures/tindral-logo.png',
  },
  settings: everySetting,
  customFields: accountFields,
};

const mellby: Company = {
  id: 2,
  name: 'Mellby',
  subdomain: 'mellby',
  ownDomain: 'learning.mellby.example',
  server: 'ovh',
  partnerId: null,
  signInMethods: ['normal', 'twoauth'],
  attemptsBeforeLock: null,
  customization: {
    activated: true,
    activate_catalog: false,
    activate_community: false,
    activate_sprint: false,
    activate_gradient: false,
    primary_color: '#8a2f62',
    font: 'open_sans',
    activate_help_popup: true,
    custom_help_message:
      'Your login is the one on your staff card. For a new code or a forgotten password, call the help desk on extension 4400, Monday to Friday, 8:00 to 18:00.',
    activate_custom_title: true,
    custom_title: 'Mellby Academy',
    custom_message: 'Good advice starts with good training.',
    button_title: 'About the academy',
    button_url: '{{origin}}/front/about',
    activate_custom_background: true,
    custom_background_type: 'image',
    login_image_url: '{{origin}}/storage/pictures/mellby-background.jpg',
    login_font_color: '#4a1a35',
    logo_url: '{{origin}}/storage/pictures/mellby-logo.png',
  },
  settings: fewSettings,
  customFields: companyFields,
};

/** The customer whose home screen has quick links. */
const kermoor: Company = {
  id: 3,
  name: 'Kermoor',
  subdomain: 'kermoor',
  ownDomain: 'formation.kermoor.example',
  server: 'aws',
  partnerId: null,
  signInMethods: ['normal'],
  attemptsBeforeLock: null,
  customization: { activated: true, primary_color: '#0f4c81', font: 'open_sans' },
  settings: { ...fewSettings, customization: { activated: true, news: true } },
  customFields: [],
};

export const companies = [tindral, mellby, kermoor];
