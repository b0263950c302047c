/*
 * Provides two company configurations as plain objects: a full one and a sparse one. Both are
 * grouped into sections with their own activated flag, and the full one takes its terms from the
 * imported text. Values are not uniform in type, since activated_remote_signature is the string
 * '1' among booleans.
 */
import { termsOfUse } from './termsOfUse';

/** Every feature that a company can switch on. */
export const everySetting = {
  tos: { activated: true, text: termsOfUse },
  authenticationregistration: {
    activated: true,
    passwordminlength: 8,
    passwordtype: 'alphanum',
    passwordrepeatedcharlimit: 3,
    passwordbannedlist: 1,
    passwordreuselimit: 5,
  },
  catalog: {
    activated: true,
    activated_catalog: true,
    activated_favorites: true,
    activated_followed_by_my_group: true,
    activated_recents: true,
    activated_recommended_trainings: true,
    catalog_share_training: true,
    filtersessiondateandlocation: true,
    filtertrainingtype: true,
    norating: false,
    proposesessions: true,
    proposesessionsmandatory: false,
  },
  classroomsession: { activated: true, usegroupedsession: true },
  communication: { activated: true, communityboard: true, communitydirectmessagesaccess: true },
  customization: { activated: true, news: true },
  mytrainings: { activated: true, filtertrainingtype: true, comment_module: true, validated: true },
  objectives: {
    activated: true,
    activated_gamification: true,
    objectives_instructions:
      'Finish an objective before its date and its points count towards your next level.',
  },
  organism: {
    activated: true,
    activated_remote_signature: '1',
    usependingstate: true,
    registrationstatepending: true,
    registrationstatevalidated: true,
  },
  skills: { activated: true, activated_skills: true },
  bot: { activated: true, widget: true },
};

/**
 * Leaves out whole sections, such as organism and skills, as well as single keys, so readers must
 * cope with undefined. In catalog, communication and bot the section is off while a flag inside it
 * is on, which means that an inner flag cannot be read without checking its section's activated
 * flag first.
 */
export const fewSettings = {
  tos: { activated: false, text: '' },
  authenticationregistration: { activated: true, passwordminlength: 10, passwordtype: 'special' },
  catalog: { activated: false, activated_catalog: true },
  communication: { activated: false, communityboard: true },
  customization: { activated: true, news: false },
  mytrainings: { activated: true, comment_module: false },
  objectives: { activated: false },
  bot: { activated: false, widget: true },
};
